#pragma once

// What one frame consists of, in this order; every module implements its own phases and App::step calls them.
namespace engine::phases {

void advanceClock(float seconds); // time
void runPostedJobs();             // time
void finishLoads();               // assets: assets, instances and scenes, in the order started
void startComponents();           // core
void dispatchInput();             // input: window and scripted events, devices, actions
void dispatchPointer();           // ui: pointer messages, navigation, submit, selection
void runFixedSteps();             // core, time: fixedUpdate, every-fixed-step callbacks, waiting routines
void runFixedCallbacks();         // time: one fixed step's callbacks and routines
void runTimers();                 // time: next-frame callbacks, then timers
void runEveryFrame();             // time
void updateComponents();          // core
void resumeRoutines();            // time
void stepTweens();                // anim
void stepAnimators();             // anim: animators, then particles
void lateUpdateComponents();      // core
void updateSound();               // audio
void updateLayout();              // ui
void draw();                      // render
void destroyAndUnload();          // core

void resetClock();           // a run begins at 0
void letPass(float seconds); // between two frames

// Called while everything is torn down for a new start. Each removes what is left; some say how many there were.
int clearTimers();
int clearTweens();
int clearInput();
void clearUi();
void clearSound();
void clearLoads();

// Called once per process, before the first scene: makes each module's components and assets known to files.
void registerInputTypes();
void registerAudioTypes();
void registerRenderTypes();
void registerAnimTypes();
void registerUiTypes();
void registerTextTypes();
void registerDialogueTypes();

}
