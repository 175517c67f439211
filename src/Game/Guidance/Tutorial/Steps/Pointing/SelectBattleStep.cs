/*
 * Finds a map area by kind and, for some kinds, by node id, then pans the camera to it and opens a
 * tip there. Each update tries to select the area until the map reports it as selected. If neither
 * the main kind nor the fallback finds one, the step logs this and ends.
 */
using static Ironvale.Game.WorldMapContextScreen;

namespace Ironvale.Game;

/// <summary>Selects an area of the world map for the player.</summary>
public class SelectBattleStep : TutorialStep
{
    private const float PAN_SPEED = 3;

    /// <summary>A node id; empty for any node of the kind.</summary>
    public string m_BattleID = "";
    public TutorialTips.Data m_Tip = new();
    public MenuType m_MenuType;
    public MenuType m_FallbackMenuType;
    public bool m_HasFallback;
    public Faction m_OverrideFaction;
    public string m_OverrideBattleID = "";

    private WorldArea? m_MapItem;

    protected override void OnStart()
    {
        base.OnStart();
        // Must come before the search, because FindArea reads m_BattleID.
        m_BattleID = ForPlayedFaction(m_BattleID, m_OverrideFaction, m_OverrideBattleID);
        // The fallback searches with the same id: with PVE first and Campaign as fallback, both
        // look for m_BattleID.
        m_MapItem = FindArea(m_MenuType) ?? (m_HasFallback ? FindArea(m_FallbackMenuType) : null);
        if (m_MapItem is not { } area)
        {
            Log.Info($"[TutorialSelectBattle] no battle of type {m_MenuType} and id {m_BattleID}");
            SetDone();
            return;
        }

        TopDownCameraManager.Pan(area.GetPosition(), PAN_SPEED);
        TutorialTips.Get()!.Open(m_Tip, () => TutorialDrag.WorldToScreen(area.GetPosition()));
    }

    /// <summary>While another area is selected, the first attempt only deselects that one.</summary>
    protected override void OnUpdate()
    {
        WorldMapManager map = WorldMapManager.Get()!;
        if (map.SelectedArea != m_MapItem)
            map.SelectArea(m_MapItem!);
        // Read again after the attempt, so a successful selection ends the step in the same update
        // and a mere deselection leaves it for the next.
        if (map.SelectedArea == m_MapItem)
            SetDone();
    }

    protected override void OnEnd() => CloseOverlay();

    /// <summary>
    /// Only PVE and Campaign use the id. A kind not listed gives null, which leads OnStart to the
    /// fallback.
    /// </summary>
    protected virtual WorldArea? FindArea(MenuType type) => type switch
    {
        MenuType.None => WorldMapManager.Get()?.GetAreaOfType<WorldMapItem>(),
        MenuType.PVP => WorldMapManager.Get()?.GetAreaOfType<WorldMapPVPNode>(),
        MenuType.PVE => WorldMapManager.Get()?.GetAreaOfType<WorldMapPVENode>(m_BattleID),
        MenuType.Campaign => WorldMapManager.Get()?.GetAreaOfType<WorldMapCampNode>(m_BattleID),
        _ => null,
    };
}
