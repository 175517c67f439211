using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows who attacked while the player was away, and what was stolen.</summary>
public sealed class PlayerAttackedScreen : DataScreen<PlayerAttackedData>
{
    private const float EMPTY_HEIGHT = 278, ROW_HEIGHT = 64;

    /// <summary>Half a row shows that the list scrolls.</summary>
    private const float MOST_ROWS = 4.5f;

    [Authored] public RectTransform? Panel { get; private set; }
    [Authored] public LocalizeText? Summary { get; private set; }
    [Authored] public AttackListItem[] AttackItems { get; private set; } = [];
    [Authored] public SceneObject? MineralPanel { get; private set; }
    [Authored] public SceneObject? OilPanel { get; private set; }
    [Authored] public SceneObject? IntelPanel { get; private set; }
    [Authored] public Text? MineralLoss { get; private set; }
    [Authored] public Text? OilLoss { get; private set; }
    [Authored] public Text? IntelLoss { get; private set; }
    [Authored] public InspectProfilePopup? ProfilePopup { get; private set; }

    public void OnOkClicked() => Close();

    protected override void OnOpen()
    {
        PlayerAttackedData report = ScreenData!;
        report.MarkSeen();
        // A replay leaves the base from here; a building that was dropped where it doesn't fit must be back in its place.
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        ProfilePopup!.Object.Active = false;
        Panel!.SizeDelta = Panel.SizeDelta with { Y = EMPTY_HEIGHT + ROW_HEIGHT * MathF.Min(report.attackStats.Count, MOST_ROWS) };
        Summary!.Key = report.attackStats.Exists(static attack => attack.isLost) ? "Text_Attacked_Lost" : "Text_Attacked_Held";
        for (int i = 0; i < AttackItems.Length; i++)
        {
            AttackItems[i].Object.Active = i < report.attackStats.Count;
            if (i < report.attackStats.Count)
                AttackItems[i].Initialize(report.attackStats[i]);
        }

        Show(MineralPanel!, MineralLoss, report.stolenMinerals);
        Show(OilPanel!, OilLoss, report.stolenOil);
        Show(IntelPanel!, IntelLoss, report.stolenIntel);
        NonCombatHud.Get()?.FireTrophies();
    }

    /// <summary>However it is closed, the report counts as read and repairs begin.</summary>
    protected override void OnClose()
    {
        PlayerBase.RepairDamagedBuildings();
        NonCombatHud.Get()?.FireTrophies();
        ScreenData!.Settle();
    }

    /// <summary>A replay leaves the base without closing the report.</summary>
    protected override void WhenDestroyed()
    {
        if (IsOpen())
            PlayerBase.RepairDamagedBuildings();
        base.WhenDestroyed();
    }

    private static void Show(SceneObject panel, Text? text, long stolen)
    {
        panel.Active = stolen > 0;
        LocUtil.AssignText(text, Core.Util.FormatNumber(-stolen));
    }
}
