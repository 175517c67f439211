/*
 * Puts one status effect at a time on a fixed set of units. Populate waits for the range, loads
 * and spawns the units, and adds the menu last, so that m_Units is complete before Show can run.
 * Show stops the effects listed in m_Shown and starts the new status on each unit.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Shows the selected status on a troop, a hero, a vehicle, a flyer, a boat and a building of the test range.</summary>
internal sealed class Statuses : IDeveloperScene
{
    private const float PANEL = 200;
    private const string BOAT = "Sea_Tug01";

    private static readonly string[] s_LandCards = ["Troop_Deckhand01", "Hero_Bailiff01", "Veh_Trundle01", "Air_Gavel01", "SDef_MGTurret01"];

    private readonly List<Unit> m_Units = [];
    /// <summary>
    /// Pairs each unit with its own copy of the status, because StopFX has to reach the same copy
    /// that StartFX was called on.
    /// </summary>
    private readonly List<(FXStatusData Status, Unit Unit)> m_Shown = [];

    public void Open()
    {
        var range = TestRange.Open();
        range.Run(Populate(range));
    }

    private IEnumerator Populate(TestRange range)
    {
        yield return Wait.Until(() => range.IsReady);
        yield return TestRange.Load([.. s_LandCards, BOAT]);
        m_Units.AddRange(TestRange.Spawn(BOAT, Team.Defender, TestRange.Offshore));
        // Two staggered columns at X 3 and 7, with Z rising by 2.5 from -5 to 5: the first card
        // stands at (3, -5), the second at (7, -2.5).
        for (int i = 0; i < s_LandCards.Length; i++)
            m_Units.AddRange(TestRange.Spawn(s_LandCards[i], Team.Defender, TestRange.Waterline + new Vector3(3 + (i % 2 * 4), 0, (i * 2.5f) - 5)));
        TopDownCameraManager.Pan(TestRange.Waterline + Vector3.UnitX * 2, panSpeed: 1);

        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform menu = Kit.MakeMenu(Kit.AddCanvas("Statuses"), "Statuses", Align.Left, PANEL);
        // The choices come from the resource names, so a new status with this prefix appears
        // without a change here.
        foreach (string name in Resources.NamesOf<FXStatusData>().Where(static name => name.StartsWith("Status_", StringComparison.Ordinal)))
            Kit.AddChoice(menu, name, () => Show(Resources.Find<FXStatusData>(name)!));
    }

    private void Show(FXStatusData status)
    {
        // The old effects stop before the list is cleared, since it holds the only references to
        // their copies here.
        m_Shown.ForEach(static shown => shown.Status.StopFX(shown.Unit));
        m_Shown.Clear();
        m_Shown.AddRange(m_Units.Select(unit => (World.Copy(status), unit)));
        m_Shown.ForEach(static shown => shown.Status.StartFX(shown.Unit));
    }
}
