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
    }

    private static int Find(string name) => CardNames.NameLevelToID(name[..^2], Parse(name[^2..]));

    private static void Play(double seconds)
    {
        for (double left = seconds; left > FilmedFight.STEP / 2; left -= FilmedFight.STEP)
            FilmedFight.Step(isDrawn: left <= WARM_UP);
    }

    /// <summary>Aims at the enemy who is nearest to most of the squads, or at whom it is meant to help.</summary>
    private static BaseSpell? Cast(string name)
    {
        BaseSpell spell = SpellManager.Get().InstantiateSpell(Find(name), Team.Attacker)!;
        Unit[] friends = FindUnits(Team.Attacker), enemies = FindUnits(Team.Defender);
        if (friends.Length == 0 || enemies.Length == 0)
            return null;
        Unit front = friends.MinBy(friend => friends.Sum(other => Vector3.Distance(other.GetPosition(), friend.GetPosition())))!;
        IEnumerable<Unit> aims = spell.GetData().m_Role == SpellRole.Defense
            ? [front]
            : enemies.OrderBy(enemy => Vector3.Distance(enemy.GetPosition(), front.GetPosition()));
        foreach (Unit aim in aims.Take(12))
        {
            spell.Transform.Position = aim.GetPosition() with { Y = 0 };
            if (!spell.IsWastedAt(spell.Transform.Position) && spell.BeginSpell())
                return spell;
        }

        return null;
    }

    private static Unit[] FindUnits(Team team) =>
        [.. World.All<Unit>().Where(unit => unit.GetTeam() == team && !unit.GetHealth().IsDead() && unit.GetData().m_HP > 1)];

    private static int Parse(string number) => int.Parse(number, CultureInfo.InvariantCulture);

    private static void Save(BaseSpell spell, string file)
    {
        // Host.Step draws the picture that has been asked for.
        Vector3 place = BraskUtil.GetMainCamera()!.ToScreen(spell.Transform.Position + Vector3.UnitY * 2);
        Display.Capture(file);
        Host.Step(0);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{file} {place.X:0} {place.Y:0}"));
    }
}
