using System.Runtime.InteropServices;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Owns the markers over the world map's areas, opens the area menu, and shows and hides the map's HUD.</summary>
public sealed class WorldMapHUDManager : Screen, IHUDManager
{
    private static readonly Vector2[] s_Sides = [-Vector2.UnitY, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];

    /// <summary>What a building covers in the plane of the view, in metres from its place.</summary>
    private static readonly Rect s_Building = new(-.8f, -.5f, 1.6f, 1.6f);

    private readonly Dictionary<int, WorldMapMarker> m_InfoPanels = [];

    /// <summary>Where the plates belong, now and when they were last moved apart.</summary>
    private readonly List<Rect> m_Measured = [], m_Plates = [];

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
        NonCombatHud.Get()?.PushLogs(items.Count(item =>
            item.GetID() > lastSeen && new ActivityLogScreen.BattleData(item) is { IsAttackOnBase: true } attack && attack.IsValid()));
    }

    /// <summary>Returns the side of an area on which a label hides the least of buildings and markers, preferably the front.</summary>
    /// <param name="size">In canvas units.</param>
    public Vector2 FindFreeSide(WorldNode node, Vector2 size)
    {
        if (TopDownCameraManager.Get() is not { } rig || !m_InfoPanels.TryGetValue(WorldMapManager.BASE_AREA_ID, out WorldMapMarker? home))
            return s_Sides[0];
        Quaternion toView = Quaternion.Inverse(rig.ViewRotation);
        size *= home.Transform.LossyScale.X;
        Rect[] taken =
        [
            .. m_InfoPanels.Values.Select(marker => marker.GetPlate(rig.ViewRotation)),
            .. WorldMapManager.Get()!.GetAreas().Where(static area => area.Node.Transform.ChildCount > 0)
                .Select(area => Vector3.Transform(area.Node.Transform.Position, toView))
                .Select(static place => s_Building with { X = place.X + s_Building.X, Y = place.Y + s_Building.Y }),
        ];
        return s_Sides.MinBy(side => taken.Select(PlaceLabel(side).Intersect).Sum(static hidden => hidden.Width * hidden.Height));

        Rect PlaceLabel(Vector2 side)
        {
            Vector3 edge = Vector3.Transform(node.GetEdge(side), toView);
            Vector2 corner = new Vector2(edge.X, edge.Y) + ((side - Vector2.One) * size / 2);
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    protected override void AfterFrame()
    {
        if (TopDownCameraManager.Get() is not { } rig || !rig.CameraIsReady())
            return;
        m_Measured.Clear();
        foreach (WorldMapMarker marker in m_InfoPanels.Values)
            m_Measured.Add(marker.GetPlate(rig.ViewRotation));
        if (m_Measured.SequenceEqual(m_Plates))
            return;
        m_Plates.Clear();
        m_Plates.AddRange(m_Measured);
        SpreadMarkers();
    }

    protected override void OnPostLoadStart()
    {
        m_WorldSpaceCanvas.Camera = TopDownCameraManager.GetCamera();
        ResourceCanvas.Get()?.SetupResourceBar();
    }

    /// <summary>Their size on the screen stays the same, so how much room they have depends on the zoom.</summary>
    private void SpreadMarkers()
    {
        WorldMapMarker[] markers = [.. m_InfoPanels.Values];
        MarkerSpacing.Spread(CollectionsMarshal.AsSpan(m_Measured), Array.FindIndex(markers, static marker => marker.IsHeadquarters));
        for (int i = 0; i < markers.Length; i++)
            markers[i].ShiftPlate(m_Measured[i].X - m_Plates[i].X);
    }
}
