using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Casts spells one after another in the middle of a battle, and takes a sequence of pictures of each.</summary>
internal static class SpellRun
{
    /// <summary>Seconds from one cast to the next.</summary>
    private const double PAUSE = 4;

    /// <summary>Drawing takes long without a graphics card, so frames are drawn only shortly before each picture.</summary>
    private const double WARM_UP = .1;

    /// <summary>Metres from the camera to the spell.</summary>
    private const float DISTANCE = 75;

    /// <summary>Whom spells against soldiers strike if the camp has none.</summary>
    private const string GUARD = "Troop_SkarnTrooper01";

    /// <summary>Seconds in which units land.</summary>
    private const double ARRIVAL = 1.5;

    /// <summary>Metres from the enemy to the hero who casts a power on him.</summary>
    private const float IN_RANGE = 7;

    public static int Run(Options options)
    {
        string folder = Directory.CreateDirectory(options["to"] ?? ".").FullName;
        string[] spells = options["spells"]!.Split(',');
        string times = options["at"] ?? "0.2,0.5,1,1.8";
        double[] moments = [.. times.Split(',').Select(static text => double.Parse(text, CultureInfo.InvariantCulture))];
        Fight fight = FilmedFight.Begin(options, new FightOptions { Rank = 3, Squad = options["squad"]?.Split(','), Spells = [] });
        while (!fight.IsFighting && fight.Errors == 0)
        {
            WebTransfer.WaitForAll();
            Thread.Sleep(1);
            Host.Step(0);
            Load(spells);
        }

        if (fight.Errors > 0)
            return 1;
        Play(options.GetSeconds("from", 20));
        foreach (string name in spells)
        {
            if (Cast(name) is not { } spell)
            {
                Console.WriteLine($"{name} was refused");
                continue;
            }

            double elapsed = 0;
            foreach (double moment in moments)
            {
                Play(moment - elapsed);
                elapsed = moment;
                Save(spell, Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{name}-{moment:0.00}.png")));
            }

            Play(PAUSE - elapsed);
        }

        return fight.Errors > 0 ? 1 : 0;
    }

    /// <summary>The battle loads the spells of its setup, and shows cards only for the first ones.</summary>
    private static void Load(string[] spells)
    {
        BattleInitData setup = BattleInitData.Get();
        int[] ids = [.. spells.Select(Find)];
        if (ids.Except(setup.GetLeaderSpells()).Any())
            setup.SetLeaderSpells([.. setup.GetLeaderSpells().Union(ids)]);
        UnitLoader.Load(TestRange.Find(GUARD).GetID());
        foreach (SoldierData hero in spells.Select(FindHero).OfType<SoldierData>())
            UnitLoader.Load(hero.GetID());
    }

    /// <summary>Returns whose power it is; null for a card.</summary>
    private static SoldierData? FindHero(string spell) => SoldierDB.Get(NameId.Of($"Hero_{spell.Split('_')[1]}01"));

    private static int Find(string name) => CardNames.NameLevelToID(name[..^2], Parse(name[^2..]));

    private static void Play(double seconds)
    {
        for (double left = seconds; left > FilmedFight.STEP / 2; left -= FilmedFight.STEP)
            FilmedFight.Step(isDrawn: left <= WARM_UP);
    }

    /// <summary>Aims at the enemy who is nearest to most of the squads or, if it is meant to help, at those first.</summary>
    private static BaseSpell? Cast(string name)
    {
        Unit[] friends = FindUnits(Team.Attacker), enemies = FindUnits(Team.Defender);
        if (friends.Length == 0 || enemies.Length == 0)
            return null;
        Unit front = friends.MinBy(friend => friends.Sum(other => Vector3.Distance(other.GetPosition(), friend.GetPosition())))!;
        enemies = [.. enemies.OrderBy(enemy => Vector3.Distance(enemy.GetPosition(), front.GetPosition()))];
        if (FindHero(name) is { } hero)
            Land(hero, enemies[0].GetPosition(), front.GetPosition());
        BaseSpell spell = SpellManager.Get().InstantiateSpell(Find(name), Team.Attacker)!;
        IEnumerable<Unit> aims = spell.GetData().m_Role == SpellRole.Defense ? friends.Prepend(front).Concat(enemies) : enemies.Concat(friends);
        if (aims.Any(aim => CastAt(spell, aim)))
            return spell;
        Unit[] guards = TestRange.Spawn(GUARD, Team.Defender, front.GetPosition());
        Play(ARRIVAL);
        return guards.Any(aim => CastAt(spell, aim)) ? spell : null;
    }

    private static bool CastAt(BaseSpell spell, Unit aim)
    {
        if (!aim.Exists())
            return false;
        spell.Transform.Position = aim.GetPosition() with { Y = 0 };
        return !spell.IsWastedAt(spell.Transform.Position) && spell.BeginSpell();
    }

    /// <summary>Powers need their hero, who leads the attack from now on.</summary>
    private static void Land(SoldierData hero, Vector3 enemy, Vector3 front)
    {
        BattleInitData.Get().SetLeader(hero.GetID());
        Vector3 way = (front - enemy) with { Y = 0 };
        TestRange.Spawn(hero.m_FullName, Team.Attacker, enemy + Vector3.Normalize(way + Vector3.UnitZ * .01f) * IN_RANGE, RankupData.MAX_RANK);
        Play(ARRIVAL);
    }

    private static Unit[] FindUnits(Team team) =>
        [.. World.All<Unit>().Where(unit => unit.GetTeam() == team && !unit.GetHealth().IsDead() && unit.GetData().m_HP > 1)];

    private static int Parse(string number) => int.Parse(number, CultureInfo.InvariantCulture);

    private static void Save(BaseSpell spell, string file)
    {
        TopDownCameraManager.SnapView(spell.Transform.Position, DISTANCE);
        Display.Capture(file);
        Host.Step(0);
        Vector3 place = BraskUtil.GetMainCamera()!.ToScreen(spell.Transform.Position + Vector3.UnitY * 2);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{file} {place.X:0} {place.Y:0}"));
    }
}
