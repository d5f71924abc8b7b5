#!/usr/bin/env python3
"""Stands in for Twitch. Run it by hand, put the settings it prints into twitch.json and type: approve, then votes 200 3

Commands, one a line:
  approve | deny              what the player answers in the browser
  answer as | 503 | garbage | nothing      how web requests are answered ("as": as usual)
  expire | revoke             the access token is no longer valid | nor can it be refreshed
  votes COUNT OPTIONS         as many viewers vote, the first for 1, the second for 2 and so on
  say NAME TEXT               one viewer writes
  send TEXT                   exactly this, with \\r, \\n and \\xNN; repeat COUNT TEXT sends it many times in one go
  mute STATE | hear           say nothing any more from "welcome", "join" on | everything again
  cut                         end all chat connections
With --tls FOLDER everything is encrypted, with a certificate made there; it is called peer.pem.
"""
import asyncio
import json
import ssl
import subprocess
import sys
import urllib.parse


class Peer:
    def __init__(self):
        self.approved = None
        self.answer = "as"
        self.tokens = 0
        self.valid = False
        self.refreshable = True
        self.mute = ""
        self.chats = []

    # --- the service that hands out tokens ---

    async def web(self, reader, writer):
        try:
            head = (await reader.readuntil(b"\r\n\r\n")).decode()
            headers = dict(line.lower().split(": ", 1) for line in head.split("\r\n")[1:] if ": " in line)
            body = (await reader.readexactly(int(headers.get("content-length", 0)))).decode()
            path = head.split()[1]
            form = {name: values[0] for name, values in urllib.parse.parse_qs(body).items()}
            tell(f"web {path} {' '.join(sorted(form))}")
            if self.answer == "nothing":
                await asyncio.sleep(3600)
            if self.answer == "503":
                status, text = 503, "<html>busy</html>"
            elif self.answer == "garbage":
                status, text = 200, '{"access_token": ['
            else:
                status, reply = self.reply(path, form, headers)
                text = json.dumps(reply)
            writer.write(f"HTTP/1.1 {status} X\r\nContent-Length: {len(text)}\r\nConnection: close\r\n\r\n{text}".encode())
            await writer.drain()
        except (asyncio.IncompleteReadError, ConnectionError):
            pass
        writer.close()

    def reply(self, path, form, headers):
        if path.endswith("/device"):
            self.approved = None
            return 200, {"device_code": "device-secret", "expires_in": 1800, "interval": 1, "user_code": "ABCDEFGH",
                         "verification_uri": "https://localhost/activate?device-code=ABCDEFGH"}
        if path.endswith("/validate"):
            if self.valid and headers.get("authorization") == f"oauth access-secret-{self.tokens}":
                return 200, {"client_id": "peer-client", "login": "innkeeper", "scopes": ["chat:read"], "expires_in": 9000}
            return 401, {"status": 401, "message": "invalid access token"}
        if form.get("grant_type") == "refresh_token":
            if not self.refreshable or form["refresh_token"] != f"refresh-secret-{self.tokens}":
                return 400, {"status": 400, "message": "Invalid refresh token"}
            return 200, self.new_tokens()
        if self.approved is None:
            return 400, {"status": 400, "message": "authorization_pending"}
        if not self.approved:
            return 400, {"status": 400, "message": "invalid device code"}
        return 200, self.new_tokens()

    def new_tokens(self):
        self.tokens += 1
        self.valid = True
        return {"access_token": f"access-secret-{self.tokens}", "refresh_token": f"refresh-secret-{self.tokens}",
                "scope": ["chat:read"], "expires_in": 14000, "token_type": "bearer"}

    # --- the chat ---

    async def chat(self, reader, writer):
        self.chats.append(writer)
        accepted = False
        try:
            while line := (await reader.readline()).decode().rstrip("\r\n"):
                tell(f"chat {line}")
                command, _, rest = line.partition(" ")
                if command == "PASS":
                    accepted = self.valid and rest == f"oauth:access-secret-{self.tokens}"
                elif command == "USER" and not accepted:
                    writer.write(b":tmi.twitch.tv NOTICE * :Login authentication failed\r\n")
                elif command == "USER" and self.mute != "welcome":
                    writer.write(b":tmi.twitch.tv 001 innkeeper :Welcome, GLHF!\r\nPING :are you there\r\n")
                elif command == "JOIN" and not self.mute:
                    self.channel = rest
                    me = ":innkeeper.tmi.twitch.tv"
                    writer.write(f":innkeeper!innkeeper@innkeeper.tmi.twitch.tv JOIN {rest}\r\n"
                                 f"{me} 353 innkeeper = {rest} :innkeeper\r\n"
                                 f"{me} 366 innkeeper {rest} :End of /NAMES list\r\n".encode())
        except ConnectionError:
            pass
        tell("chat gone")
        self.chats.remove(writer)
        writer.close()

    def message(self, name, text):
        login = name.lower()
        return (f"@badges=;display-name={name};user-id=1 :{login}!{login}@{login}.tmi.twitch.tv "
                f"PRIVMSG {self.channel} :{text}\r\n")

    def send(self, data):
        for chat in self.chats:
            chat.write(data)

    # --- what the test or the tester types ---

    def obey(self, line):
        command, _, rest = line.partition(" ")
        if command in ("approve", "deny"):
            self.approved = command == "approve"
        elif command == "answer":
            self.answer = rest
        elif command in ("expire", "revoke"):
            self.valid = False
            self.refreshable = command == "expire"
        elif command == "votes":
            count, options = map(int, rest.split())
            self.send("".join(self.message(f"Viewer{i}", i % options + 1) for i in range(count)).encode())
        elif command == "say":
            self.send(self.message(*rest.split(" ", 1)).encode())
        elif command == "send":
            self.send(literal(rest))
        elif command == "repeat":
            count, text = rest.split(" ", 1)
            self.send(literal(text) * int(count))
        elif command in ("mute", "hear"):
            self.mute = rest
        elif command == "cut":
            for chat in self.chats:
                chat.close()
        else:
            tell(f"unknown: {line}")


def literal(text):
    return text.encode().decode("unicode_escape").encode("latin-1")


def tell(text):
    print(text, flush=True)


def encryption(folder):
    pem = f"{folder}/peer.pem"
    subprocess.run(["openssl", "req", "-x509", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:prime256v1", "-nodes",
                    "-days", "2", "-subj", "/CN=localhost", "-addext", "subjectAltName=DNS:localhost", "-keyout",
                    f"{folder}/peer.key", "-out", pem], check=True, stderr=subprocess.DEVNULL)
    context = ssl.SSLContext(ssl.PROTOCOL_TLS_SERVER)
    context.load_cert_chain(pem, f"{folder}/peer.key")
    return context


async def main():
    tls = encryption(sys.argv[2]) if sys.argv[1:2] == ["--tls"] else None
    peer = Peer()
    web = await asyncio.start_server(peer.web, "127.0.0.1", 0, ssl=tls)
    chat = await asyncio.start_server(peer.chat, "127.0.0.1", 0, ssl=tls)
    ports = [server.sockets[0].getsockname()[1] for server in (web, chat)]
    tell(json.dumps({"authAddress": f"http{'s' if tls else ''}://localhost:{ports[0]}/oauth2", "clientId": "peer-client",
                     "chatHost": "localhost", "chatPort": ports[1], "chatTls": bool(tls)}))
    while line := await asyncio.get_running_loop().run_in_executor(None, sys.stdin.readline):
        peer.obey(line.strip())
        tell(f"done {line.strip()}")


asyncio.run(main())
