create table meta (
    name text primary key,
    value text not null
) without rowid;

create table account (
    userid text primary key,
    name text not null,
    folded_name text not null unique,
    region text not null default '',
    created integer not null,
    last_seen integer not null,
    simulated integer not null default 0,
    seed integer not null default 0
) without rowid;

create table credential (
    userid text not null references account on delete cascade,
    pass_hash text not null,
    created integer not null,
    last_used integer not null,
    primary key (userid, pass_hash)
) without rowid;

create table link (
    platform text not null,
    platform_id text not null,
    userid text not null references account on delete cascade,
    primary key (platform, platform_id)
) without rowid;

create table session (
    sid text primary key,
    userid text not null unique references account on delete cascade,
    enc_key text not null,
    auth_key text not null unique,
    created integer not null,
    last_used integer not null
) without rowid;

create table reply (
    sid text not null references session on delete cascade,
    msg_num integer not null,
    path text not null,
    created integer not null,
    reply text not null,
    primary key (sid, msg_num)
) without rowid;

create table alliance (
    id integer primary key autoincrement,
    name text not null,
    folded_name text not null unique,
    faction integer not null,
    private integer not null,
    min_trophies integer not null,
    language integer not null,
    banner integer not null,
    description text not null,
    created integer not null,
    simulated integer not null default 0
);

create table player (
    userid text primary key references account on delete cascade,
    level integer not null,
    faction integer not null,
    trophies0 integer not null,
    trophies1 integer not null,
    tier0 integer not null,
    tier1 integer not null,
    alliance_id integer references alliance,
    alliance_rank integer not null default 0,
    alliance_joined integer not null default 0,
    state_version integer not null,
    shared text not null,
    side0 text not null,
    side1 text not null
) without rowid;

create index player_alliance on player (alliance_id) where alliance_id is not null;

create table match (
    id integer primary key autoincrement,
    attacker text not null references account on delete cascade,
    defender text not null,
    node text not null,
    created integer not null,
    settled integer not null default 0,
    snapshot text not null,
    stakes text not null,
    reply text
);

create index match_attacker on match (attacker, created);

create table log (
    id integer primary key autoincrement,
    userid text not null references account on delete cascade,
    side integer not null,
    created integer not null,
    item text not null
);

create index log_owner on log (userid, side, id);

create table replay (
    id integer primary key autoincrement,
    match integer not null,
    attacker text not null references account on delete cascade,
    version text not null,
    token text not null unique,
    size integer not null,
    created integer not null
);

create table alliance_log (
    id integer primary key autoincrement,
    alliance_id integer not null references alliance on delete cascade,
    created integer not null,
    entry text not null
);

create index alliance_log_owner on alliance_log (alliance_id, id);

create table join_request (
    id integer primary key autoincrement,
    alliance_id integer not null references alliance on delete cascade,
    userid text not null references account on delete cascade,
    created integer not null,
    entry text not null,
    unique (alliance_id, userid)
);

create table donation (
    id integer primary key autoincrement,
    alliance_id integer not null references alliance on delete cascade,
    userid text not null references account on delete cascade,
    card text not null,
    max integer not null,
    received integer not null default 0,
    created integer not null,
    closes integer not null,
    gifts text not null default '{}'
);

create index donation_owner on donation (alliance_id, closes);

create table mail (
    id integer primary key autoincrement,
    userid text references account on delete cascade,
    created integer not null,
    expires integer not null,
    record text not null
);

create index mail_owner on mail (userid);

create table mail_read (
    mail integer not null references mail on delete cascade,
    userid text not null references account on delete cascade,
    primary key (mail, userid)
) without rowid;

create table message (
    channel text not null,
    token integer not null,
    envelope text not null,
    primary key (channel, token)
) without rowid;

create table event_score (
    instance text not null,
    track text not null,
    userid text not null references account on delete cascade,
    points integer not null,
    alliance_id integer,
    updated integer not null,
    claimed text not null default '[]',
    purchases text not null default '{}',
    primary key (instance, track, userid)
) without rowid;
