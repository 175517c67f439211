/*
 * Lets a viewer pair any two cards and watch them fight. The two menus only store a name and raise
 * m_IsNewPairing; the RunDuels routine notices the flag, clears the range, loads the cards and
 * spawns them. Since that one routine does all the loading and spawning, quick choices can't
 * overlap.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Sets any card against any other on the test range's beach: the attacker is chosen on the left, the defender on the right.</summary>
internal sealed class Duels : IDeveloperScene
{
    private const float PANEL = 200;
    private const string DYNAMO = "BBuild_Dynamo01";

    private TestRange m_Range = null!;
    private string m_Attacker = "Troop_Deckhand01";
    private string m_Defender = "SDef_MGTurret01";
    /// <summary>
    /// Starts as true, so that the default pair appears without a choice.
    /// </summary>
    private bool m_IsNewPairing = true;

    public void Open()
    {
        m_Range = TestRange.Open();
        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform canvas = Kit.AddCanvas("Duels");
        AddMenu(Kit.MakeMenu(canvas, "Attackers", Align.Left, PANEL), SoldierDB.GetValues(), card => m_Attacker = card);
        AddMenu(Kit.MakeMenu(canvas, "Defenders", Align.Right, PANEL), [.. BuildingDB.GetValues(), .. SoldierDB.GetValues()], card => m_Defender = card);
        m_Range.Run(RunDuels());
    }

    /// <param name="onBeach">From the waterline; boats start offshore instead.</param>
    private static void Spawn(string card, Team team, Vector3 onBeach) => TestRange.Spawn(card, team,
        TestRange.Find(card).m_DeployElement == MovementElement.Sea ? TestRange.Offshore + Vector3.UnitZ * onBeach.Z : TestRange.Waterline + onBeach);

    private void AddMenu(RectTransform menu, IEnumerable<UnitData> cards, Action<string> choose)
    {
        // Lists each card once, by its level 1 entry. The button shows the short name, while the
        // choice keeps the full name, by which the range finds cards.
        foreach (UnitData card in cards.Where(static card => card.m_Level == 1))
        {
            Kit.AddChoice(menu, card.m_Name, () =>
            {
                choose(card.m_FullName);
                m_IsNewPairing = true;
            });
        }
    }

    /// <summary>One routine, so that a choice made during a load waits for its end.</summary>
    private IEnumerator RunDuels()
    {
        while (true)
        {
            yield return Wait.Until(() => m_Range.IsReady && m_IsNewPairing);
            // Lowered before the load, so that a choice made during it raises the flag again and
            // isn't lost.
            m_IsNewPairing = false;
            TestRange.Clear();
            yield return TestRange.Load(m_Attacker, m_Defender, DYNAMO);
            // If the pair changed during the load, the names may point to cards that aren't loaded
            // yet. Nothing is spawned then, and the loop starts over with the new pair.
            if (!m_IsNewPairing)
                SpawnPairing();
        }
    }

    /// <summary>
    /// Offsets count from the waterline. A boat keeps only the Z part, so a defending one goes to
    /// Offshore with Z -3.
    /// </summary>
    private void SpawnPairing()
    {
        Spawn(m_Defender, Team.Defender, new Vector3(6, 0, -3));
        // A defender that refers to a PowerAction2 gets a dynamo of its own team beside it.
        // RunDuels loads the dynamo every time, as this is known only once the defender's prefab
        // is there.
        if (UnitLoader.Get()!.GetUnitPrefab(TestRange.Find(m_Defender).m_ID)!.Root.Get<Unit>()!.Processes.References.OfType<PowerAction2>().Any())
            Spawn(DYNAMO, Team.Defender, new Vector3(10, 0, -7));
        Spawn(m_Attacker, Team.Attacker, new Vector3(3, 0, 5));
        TopDownCameraManager.Pan(TestRange.Waterline + Vector3.UnitX * 2, panSpeed: 1);
    }
}
