using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Owns the markers over the world map's areas, opens the area menu, and shows and hides the map's HUD.</summary>
public sealed partial class WorldMapHUDManager : Screen, IHUDManager
{
    private readonly Dictionary<int, WorldMapMarker> m_InfoPanels = [];

    /// <summary>The attacks on the base that the player hasn't seen in the log.</summary>
    private int m_NewLogs;

    [Authored] private Canvas m_WorldSpaceCanvas = null!;
    [Authored] private WorldMapMarker m_SourceMarker = null!;

    public static WorldMapHUDManager? Get() =>
        ScreenManager.Exists() ? ScreenManager.Get().GetScreen<WorldMapHUDManager>(ScreenType.WorldMapHUD) : null;

    public IEnumerable<WorldMapMarker> GetAllPanels() => m_InfoPanels.Values;

    public void AddWorldMarker(WorldArea area)
    {
        if (m_InfoPanels.ContainsKey(area.Data.m_AreaID))
        {
            Log.Error("WorldMapHUDManager.AddWorldMarker() Duplicate area " + area.Data.m_AreaID);
            return;
        }

        WorldMapMarker marker = World.Copy(m_SourceMarker, m_WorldSpaceCanvas.Transform);
        marker.Transform.Position = area.Node.Transform.Position;
        marker.Initialize(area);
        m_InfoPanels.Add(area.Data.m_AreaID, marker);
        UIZoopAnimation.StartZoop(marker.Object, true);
    }

    public void RemoveMarker(WorldArea area)
    {
        if (m_InfoPanels.Remove(area.Data.m_AreaID, out WorldMapMarker? marker))
            World.Destroy(marker.Object);
    }

    public void ShowMarker(int areaID, bool show)
    {
        if (m_InfoPanels.TryGetValue(areaID, out WorldMapMarker? marker))
            UIZoopAnimation.StartZoop(marker.Object, show);
    }

    public void ShowAreaMenu(WorldArea area) =>
        ScreenManager.Get().OpenScreen<WorldMapContextScreen>(ScreenType.WorldMapContextMenu)?.Initialize(area);

    public void HideMenu() => ScreenManager.Get().CloseScreen(ScreenType.WorldMapContextMenu);

    public void ShowHUD()
    {
        ScreenManager.Get().OpenScreen<ResourceCanvas>(ScreenType.ResourceBars)?.SetupResourceBar();
        NonCombatHud.Get()?.ShowHUD();
    }

    public void HideMost()
    {
        WorldMapManager.Get()?.Deselect();
        NonCombatHud.Get()?.HideMost();
    }

    public void HideAll()
    {
        WorldMapManager.Get()?.Deselect();
        ScreenManager.Get().CloseScreen(ScreenType.ResourceBars);
        NonCombatHud.Get()?.HideAll();
    }

    /// <summary>Shows the number of unseen attacks on the log's badge. The player has seen the results of their own battles.</summary>
    public void HandleInvasionState(InvasionLoadResponse reply)
    {
        if (reply.activityLog is not { } items)
            return;
        int lastSeen = PlayerPreferences.GetLastActivityLogByFaction();

        // After a loss of its data, the server counts from the start again.
        if (!items.Any(item => item.GetID() >= lastSeen))
            lastSeen = 0;
        m_NewLogs = items.Count(item =>
            item.GetID() > lastSeen && new ActivityLogScreen.BattleData(item) is { IsAttackOnBase: true } attack && attack.IsValid());
        NonCombatHud.Get()?.PushLogs(m_NewLogs);
    }

    protected override void OnPostLoadStart()
    {
        m_WorldSpaceCanvas.Camera = TopDownCameraManager.GetCamera();
        ResourceCanvas.Get()?.SetupResourceBar();

        // The server may have responded before the scene with the badge was loaded.
        NonCombatHud.Get()?.PushLogs(m_NewLogs);
    }
}
