-- Understood by SQLite and PostgreSQL. Times are milliseconds since 1970.

CREATE TABLE Secrets (
    Name TEXT PRIMARY KEY,
    Value TEXT NOT NULL
);

CREATE TABLE Players (
    Id TEXT PRIMARY KEY,
    Created BIGINT NOT NULL
);

CREATE TABLE Devices (
    SecretHash BYTEA PRIMARY KEY,
    PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE
);
CREATE INDEX DevicesOfPlayer ON Devices (PlayerId);

CREATE TABLE Saves (
    PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
    Name TEXT NOT NULL,
    Tag TEXT NOT NULL,
    Content BYTEA NOT NULL,
    PRIMARY KEY (PlayerId, Name)
);

CREATE TABLE Transfers (
    Code TEXT PRIMARY KEY,
    ClaimHash BYTEA NOT NULL UNIQUE,
    Device TEXT NOT NULL,
    PlayerId TEXT REFERENCES Players ON DELETE CASCADE,
    Ends BIGINT NOT NULL
);

CREATE TABLE Nodes (
    Endpoint TEXT PRIMARY KEY,
    Region TEXT NOT NULL,
    Load INTEGER NOT NULL,
    Seen BIGINT NOT NULL
);

CREATE TABLE Lobbies (
    Id TEXT PRIMARY KEY,
    HostId TEXT NOT NULL,
    Version TEXT NOT NULL,
    Region TEXT NOT NULL,
    PlayerCount INTEGER NOT NULL,
    MaxPlayers INTEGER NOT NULL,
    Password BYTEA,
    -- Always 0. Nodes of an older version, which may stand beside newer ones, name it.
    WrongTries INTEGER NOT NULL,
    Locked BOOLEAN NOT NULL,
    Closed BOOLEAN NOT NULL,
    Data TEXT NOT NULL,
    MemberData TEXT NOT NULL,
    Created BIGINT NOT NULL,
    -- In no index, so that a heartbeat touches none.
    Ends BIGINT NOT NULL
);
CREATE UNIQUE INDEX LobbyOfHost ON Lobbies (HostId) WHERE NOT Closed;
CREATE INDEX OpenLobbies ON Lobbies (Version, Created) WHERE NOT Closed AND NOT Locked AND PlayerCount < MaxPlayers;
CREATE INDEX OpenLobbiesOfRegion ON Lobbies (Version, Region, Created) WHERE NOT Closed AND NOT Locked AND PlayerCount < MaxPlayers;

CREATE TABLE Members (
    LobbyId TEXT NOT NULL REFERENCES Lobbies ON DELETE CASCADE,
    PlayerId TEXT NOT NULL,
    -- Since when the host doesn't see him.
    Missing BIGINT,
    PRIMARY KEY (LobbyId, PlayerId)
);

-- Tries are counted in Quotas now.
CREATE TABLE WrongPasswords (
    LobbyId TEXT NOT NULL REFERENCES Lobbies ON DELETE CASCADE,
    PlayerId TEXT NOT NULL,
    Tries INTEGER NOT NULL,
    PRIMARY KEY (LobbyId, PlayerId)
);

CREATE TABLE Relays (
    Id TEXT PRIMARY KEY,
    HostId TEXT NOT NULL UNIQUE,
    Code TEXT NOT NULL UNIQUE,
    Region TEXT NOT NULL,
    Endpoint TEXT NOT NULL,
    Places INTEGER NOT NULL,
    LastLine INTEGER NOT NULL,
    Ends BIGINT NOT NULL
);
