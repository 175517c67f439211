/*
 * Fills a panel with one logged battle and points the map camera at its node. Initialize has to
 * come first, as it stores the battle and node that the buttons read; it can be called again for
 * another battle, and then rewrites each part. While a node is shown its map marker is hidden, and
 * MoveTo or OnClose brings it back. Any gesture reported while the screen is enabled closes it.
 */
using Ironvale.Game.UI;
using static Ironvale.Game.ActivityLogScreen;

namespace Ironvale.Game;

/// <summary>The details of one logged battle, beside the node where it was fought.</summary>
public sealed class ActivityLogInfoScreen : Screen
{
    [Authored] private UIWorldAnchor m_Anchor = null!;
    [Authored] private RectTransform m_PanTarget = null!;
    [Authored] private Text m_TitleText = null!, m_NameText = null!, m_AllianceText = null!, m_LevelText = null!, m_TrophiesText = null!;
    [Authored] private Text m_OilText = null!, m_MetalText = null!, m_IntelText = null!;
    [Authored] private SceneObject m_InspectPlayerButton = null!, m_ReBattleBtn = null!;
    [Authored] private ReplayButton m_RePlayBtn = null!;
    [Authored] private Transform m_UnitsContent = null!;
    [Authored] private ActivityLogUnitPanel m_SourcePanel = null!;

    private WorldNode? m_Node;
    private BattleData m_BattleData = null!;

    public WorldNode? GetNode() => m_Node;

    public void Initialize(BattleData battle)
    {
        // ShowReward reads this field, so it is set before anything is written.
        m_BattleData = battle;
        WorldMapManager.Get()!.Deselect();
        MoveTo(WorldMapManager.Get()!.GetNode(battle.GetNodeID()));
        LocUtil.AssignText(m_TitleText, battle.GetTitle());
        LocUtil.AssignText(m_NameText, battle.GetName());
        LocUtil.AssignText(m_LevelText, $"{battle.GetLevel()}");
        LocUtil.AssignText(m_AllianceText, battle.GetInfo()?.GetAllianceName() ?? LocUtil.Localize("Text_Alliance_None"));
        ActivityLogItem.WriteTrophies(m_TrophiesText, battle.GetDeltaTrophies());
        ShowUnits(battle.GetInfo());
        ShowReward(m_OilText, RewardKeys.OIL);
        ShowReward(m_MetalText, RewardKeys.METAL);
        // Oil and metal show a zero, but the intel row is hidden when nothing was gained or lost.
        m_IntelText.Transform.Parent!.Object.Active = ShowReward(m_IntelText, RewardKeys.GOLD) > 0;

        ActivityType type = battle.GetActivityType();
        m_InspectPlayerButton.Active = type is ActivityType.PVPVictory or ActivityType.PVPDefeat or ActivityType.HQDefeated;
        // A new battle is offered only after a defeat, and only while the node still holds the
        // same opponent.
        m_ReBattleBtn.Active = type is ActivityType.PVEDefeat or ActivityType.PVPDefeat
            && m_Node?.Item is WorldMapBattleNode opponent && opponent.OpponentID == battle.GetID();
        if (battle.IsAttackOnBase)
            m_RePlayBtn.Offer(battle.ReplayID, battle.GetAttackerID());
        else
            m_RePlayBtn.Withdraw();
    }

    public void ProfilePopup()
    {
        // Level and tier come from the details, so without them no profile opens.
        if (m_BattleData.GetInfo() is not { } details)
            return;
        new PlayerSummary(
            m_BattleData.GetID(), m_BattleData.GetName(), details.GetAllianceName(), details.level, details.pvpTier, WorldMapPVPNode.Faction)
            .OpenProfile();
    }

    public void ButtonBattle()
    {
        if (!Modes.IsChanging)
            m_Node?.Item?.Use();
    }

    protected override void WhenEnabled() => GestureProcessor.AddGestureEventHandler(OnGesture);

    protected override void WhenDisabled() => GestureProcessor.RemoveGestureEventHandler(OnGesture);

    protected override void OnClose() => ShowMarker(true);

    private void OnGesture(Vector2 position) => Close();

    private void ShowMarker(bool show)
    {
        if (m_Node != null)
            WorldMapHUDManager.Get()?.ShowMarker(m_Node.Data.m_AreaID, show);
    }

    private void MoveTo(WorldNode? node)
    {
        // Runs while m_Node is still the old node: going from A to B shows A's marker and then
        // hides B's.
        ShowMarker(true);
        m_Node = node;
        ShowMarker(false);
        // Without a node the texts are still filled, but camera and anchor stay where they are.
        if (node == null)
            return;
        TopDownCameraManager.Pan(node.Transform.Position, m_PanTarget.ScreenRect.Center);
        m_Anchor.Anchor(node.PanelPosition);
    }

    /// <summary>The healthy cards come first.</summary>
    private void ShowUnits(BattleData.Info? details)
    {
        foreach (Transform old in m_UnitsContent.Children.ToArray())
            World.DestroyNow(old.Object);
        string[] injured = details?.injured_units ?? [];
        // Except also removes duplicates: deployed A, A, B and a flare with B injured give one
        // card for A, then one for B marked as injured.
        foreach (string name in (details?.deployed_units ?? []).Except([SpellData.FLARE, .. injured]).Concat(injured))
            World.Copy(m_SourcePanel, m_UnitsContent).Initialize(name, injured.Contains(name));
        m_UnitsContent.Object.Active = m_UnitsContent.ChildCount > 0;
    }

    private int ShowReward(Text text, string name)
    {
        int amount = m_BattleData.GetReward(name);
        string sign = m_BattleData.IsAttackOnBase ? "-" : "+";
        // An amount below 1 is written as 0 without a sign, but returned unchanged.
        LocUtil.AssignText(text, amount < 1 ? "0" : sign + Core.Util.FormatNumber(amount));
        return amount;
    }
}
