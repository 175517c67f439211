-- An alliance keeps the points that a member earned while in it, and gets no others.
create table event_contribution (
    instance text not null,
    track text not null,
    alliance_id integer not null references alliance on delete cascade,
    userid text not null,
    points integer not null,
    updated integer not null,
    primary key (instance, track, alliance_id, userid)
) without rowid;

create index event_contribution_alliance on event_contribution (alliance_id);

update event_score set points = min(points, 2147483647);

insert into event_contribution
select instance, track, alliance_id, userid, points, updated from event_score where alliance_id in (select id from alliance);

alter table event_score drop column alliance_id;
