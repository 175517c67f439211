/*
 * Offers the level 1 spells in a menu and casts the chosen one on a freshly spawned scene. Open
 * hands the spells to the battle data, then Load waits for the range, loads the units and the
 * heroes that belong to the spells, and only then adds the menu. Each choice runs Show, which
 * clears the range, spawns the units, waits for them to land and casts. Shows can overlap, and
 * m_Index tells an older one that another spell has been chosen.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Casts any spell on the test range, at a turret with its guards or at the squad that attacks them.</summary>
internal sealed class SpellBook : IDeveloperScene
{
    private const float PANEL = 200;

    /// <summary>Seconds in which the units land.</summary>
    private const float ARRIVAL = 1.2f;

    private const string SQUAD = "Troop_Deckhand01", GUARDS = "Troop_SkarnTrooper01", TURRET = "SDef_MGTurret01";

    private static readonly Vector3 s_Attackers = TestRange.Center + new Vector3(-4, 0, 2);
    private static readonly Vector3 s_Defenders = TestRange.Center + new Vector3(2, 0, 1.5f);

    private TestRange m_Range = null!;
    private SpellData[] m_Spells = [];
    private BaseSpell? m_Cast;
    /// <summary>
    /// Begins at -1, so that the first "Next" shows (-1 + 1) % count = 0.
    /// </summary>
    private int m_Index = -1;

    public void Open()
    {
        m_Range = TestRange.Open();
        m_Spells = [.. SpellDB.GetValues().Where(static spell => spell.m_Level == 1)];
        BattleInitData.Get().SetSpells([.. m_Spells.Select(static spell => spell.m_ID)]);
        Skin.Load();
        Skin.Use(Faction.Brask);
        m_Range.Run(Load());
    }

    /// <summary>
    /// Takes the second part of the name between underscores: a second part "Grannik" leads to
    /// "Hero_Grannik01". Null means that no such hero exists, and the spell is cast without one.
    /// The name needs at least one underscore.
    /// </summary>
    private static SoldierData? FindHero(SpellData spell) => SoldierDB.Get(NameId.Of($"Hero_{spell.m_Name.Split('_')[1]}01"));

    private IEnumerator Load()
    {
        yield return Wait.Until(() => m_Range.IsReady);
        // Only spells with a hero of their own add to the load.
        IEnumerable<string> heroes = m_Spells.Select(FindHero).OfType<SoldierData>().Select(static hero => hero.m_FullName);
        yield return TestRange.Load([SQUAD, GUARDS, TURRET, .. heroes]);
        TopDownCameraManager.Pan(TestRange.Center, panSpeed: 10);
        RectTransform menu = Kit.MakeMenu(Kit.AddCanvas(nameof(SpellBook)), "Spells", Align.Left, PANEL);
        // Computes the index at the click, so it continues from the spell shown last, also when
        // that came from the list.
        Kit.AddChoice(menu, "Next", () => m_Range.Run(Show((m_Index + 1) % m_Spells.Length)));
        foreach ((int index, SpellData spell) in m_Spells.Index())
            Kit.AddChoice(menu, spell.m_Name, () => m_Range.Run(Show(index)));
    }

    private IEnumerator Show(int index)
    {
        m_Index = index;
        SpellData spell = m_Spells[index];
        // Ends the previous spell before its targets are cleared away.
        m_Cast?.EndSpell();
        TestRange.Clear();
        yield return null;
        SpawnUnits(FindHero(spell));
        yield return Wait.Seconds(ARRIVAL);
        // Another spell was chosen during the landing, and its own Show has already cleared these
        // units.
        if (m_Index != index)
            yield break;
        m_Cast = SpellManager.Get().InstantiateSpell(spell.m_ID, Team.Attacker)!;
        // The attacking team casts every spell, so a defensive one belongs on its own squad and
        // the others on the turret's guards.
        m_Cast.Transform.Position = spell.m_Role == SpellRole.Defense ? s_Attackers : s_Defenders;
        m_Cast.BeginSpell();
    }

    private static void SpawnUnits(SoldierData? hero)
    {
        TestRange.Spawn(TURRET, Team.Defender, s_Defenders + new Vector3(2, 0, -1));
        TestRange.Spawn(GUARDS, Team.Defender, s_Defenders);
        TestRange.Spawn(SQUAD, Team.Attacker, s_Attackers);
        if (hero == null)
            return;
        // The hero becomes the leader before it is spawned, three units behind the squad.
        BattleInitData.Get().SetLeader(hero.m_ID);
        TestRange.Spawn(hero.m_FullName, Team.Attacker, s_Attackers - Vector3.UnitZ * 3, RankupData.MAX_RANK);
    }
}
