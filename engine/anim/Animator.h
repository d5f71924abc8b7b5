#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/GameObject.h"

namespace engine {

class Animator;

class StateBehaviour : public Object {
  public:
    virtual void onEnter(Animator&, int layer) {}
    virtual void onUpdate(Animator&, int layer) {}
    virtual void onExit(Animator&, int layer) {}
};

enum class ParamKind { Trigger, Bool, Int, Float };
struct AnimatorParam {
    std::string name;
    ParamKind kind = ParamKind::Trigger;
};

// States, transitions and clips, as written in anim/*.json.
class AnimatorGraph : public Asset {
  public:
    ~AnimatorGraph() override;
    const std::vector<AnimatorParam>& params() const { return params_; }

  private:
    friend struct AnimAccess;
    std::vector<AnimatorParam> params_;
    struct Layers;
    std::shared_ptr<Layers> layers_;
};

// Stored for whoever binds to them; nothing here has a skeleton, so they move nothing.
enum class AvatarIKGoal { LeftFoot, RightFoot, LeftHand, RightHand };
enum class AvatarIKHint { LeftKnee, RightKnee, LeftElbow, RightElbow };
struct AnimatorExtras {
    bool applyRootMotion = false, stabilizeFeet = false;
    Vec3 rootPosition;
    Quat rootRotation;
    struct Limb {
        Vec3 position;
        Quat rotation;
        float positionWeight = 0, rotationWeight = 0;
    };
    std::array<Limb, 4> goals;
    std::array<Vec3, 4> hints;
};

class Animator : public Component {
  public:
    Animator();
    ~Animator() override;
    float speed = 1;
    float headStart = 0;    // seconds into its first states, so that neighbours do not move in step
    bool fireEvents = true; // of the clips it plays
    AnimatorExtras extras;

    void setGraph(Ref<AnimatorGraph> graph); // starts at its defaults
    Ref<AnimatorGraph> graph() const { return graph_; }
    void setTrigger(std::string_view name);
    void resetTrigger(std::string_view name);
    void setBool(std::string_view name, bool value);
    void setInt(std::string_view name, int value);
    void setFloat(std::string_view name, float value);
    bool getBool(std::string_view name) const;
    int getInt(std::string_view name) const;
    float getFloat(std::string_view name) const;
    const std::vector<AnimatorParam>& params() const;

    // At once: exit, then enter callbacks, first pose. Layer -1: the first that has the state.
    bool play(std::string_view state, int layer = -1, float atSeconds = -1);
    struct State {
        std::string_view name;
        float length = 0, time = 0;
    };
    State current(int layer = 0) const;
    bool isIn(std::string_view state, int layer = 0) const;
    template <class B> std::vector<B*> behaviours() const {
        std::vector<B*> found;
        for (StateBehaviour* behaviour : allBehaviours())
            if (auto* match = dynamic_cast<B*>(behaviour)) found.push_back(match);
        return found;
    }
    void rebind(); // defaults and the authored pose
    void setLayerWeight(int layer, float weight);
    float layerWeight(int layer) const;

  protected:
    void awake() override;
    void onEnable() override;
    void onDisable() override;
    void onDeactivate() override;

  private:
    friend struct AnimAccess;
    std::vector<StateBehaviour*> allBehaviours() const;
    Ref<AnimatorGraph> graph_;
    struct Impl;
    std::unique_ptr<Impl> impl_;

  public:
    static constexpr auto kFields = fields<&Animator::graph_, &Animator::speed, &Animator::headStart>();
};

}
