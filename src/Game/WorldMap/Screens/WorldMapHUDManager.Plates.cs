using System.Runtime.InteropServices;

namespace Ironvale.Game;

/// <summary>What the plates of the markers keep off. All places are in the plane of the view, in metres.</summary>
public sealed partial class WorldMapHUDManager
{
    private static readonly Vector2[] s_Sides = [-Vector2.UnitY, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];

    /// <summary>Between two plates, in canvas units.</summary>
    private const float GAP = 8;

    /// <summary>What a building covers in the plane of the view, in metres from its place.</summary>
    private static readonly Rect s_Building = new(-.8f, -.5f, 1.6f, 1.8f);

    /// <summary>The same for a landmark.</summary>
    private static readonly Rect s_Landmark = new(-1, -.4f, 2, 2.1f);

    /// <summary>Where the plates belong, now and when they were last moved apart.</summary>
    private readonly List<Rect> m_Measured = [], m_Plates = [];

    /// <summary>Areas with a building, and what it covers. A landmark belongs to none.</summary>
    private readonly List<(WorldArea? Area, Rect Place)> m_Buildings = [];

    private IEnumerable<WorldMapMarker> PlacedMarkers => m_InfoPanels.Values.Where(static marker => !marker.IsLeftOut);

    /// <summary>Returns where a point of the world is in the plane of the view.</summary>
    public static Vector2 Flatten(Vector3 point, Quaternion view)
    {
        Vector3 seen = Vector3.Transform(point, Quaternion.Inverse(view));
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>
    /// Returns the side of an area on which a label is in sight and hides the least of buildings and markers, preferably the front.
    /// </summary>
    public Vector2 FindFreeSide(WorldNode node, RectTransform label)
    {
        if (TopDownCameraManager.Get() is not { } rig || TopDownCameraManager.GetMainCamera() is not { } camera
            || !m_InfoPanels.TryGetValue(WorldMapManager.BASE_AREA_ID, out WorldMapMarker? home))
            return s_Sides[0];
        Quaternion view = rig.ViewRotation;
        Vector2 size = label.Size * home.Transform.LossyScale.X, pixels = label.Size * (label.Canvas?.ScaleFactor ?? 1);
        Rect[] taken =
        [
            .. PlacedMarkers.Select(marker => marker.FindPlate(view)),
            .. WorldMapManager.Get()!.GetAreas().Where(static area => area.Node.Transform.ChildCount > 0)
                .Select(area => s_Building.Move(Flatten(area.Node.Transform.Position, view))),
        ];
        return s_Sides.MinBy(side => (UI.MarkerCover.IsUnderUI(PlaceOnScreen(side)), MeasureHiddenAt(side)));

        Rect PlaceOnScreen(Vector2 side)
        {
            Vector3 edge = camera.ToScreen(node.GetEdge(side));
            return PlaceLabel(new Vector2(edge.X, edge.Y), side, pixels);
        }

        float MeasureHiddenAt(Vector2 side) => taken.Select(PlaceLabel(Flatten(node.GetEdge(side), view), side, size).Intersect)
            .Sum(static hidden => hidden.Width * hidden.Height);

        static Rect PlaceLabel(Vector2 edge, Vector2 side, Vector2 size)
        {
            Vector2 corner = edge + ((side - Vector2.One) * size / 2);
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    /// <summary>Returns how many square metres of landmarks and other areas' buildings a plate hides.</summary>
    public float MeasureHidden(WorldArea area, Rect plate)
    {
        float hidden = 0;
        foreach ((WorldArea? other, Rect place) in m_Buildings)
        {
            Rect part = place.Intersect(plate);
            hidden += other == area ? 0 : part.Width * part.Height;
        }

        return hidden;
    }

    /// <summary>Whether another marker is in the way of a plate.</summary>
    public bool IsTaken(Rect plate, WorldMapMarker marker, Quaternion view) =>
        PlacedMarkers.Any(other => other != marker && other.FindPlate(view).Overlaps(plate));

    protected override void AfterFrame()
    {
        if (TopDownCameraManager.Get() is not { } rig || !rig.CameraIsReady())
            return;
        m_Measured.Clear();
        foreach (WorldMapMarker marker in m_InfoPanels.Values)
        {
            if (!marker.IsLeftOut)
                m_Measured.Add(marker.GetPlate(rig.ViewRotation));
        }

        if (m_Measured.SequenceEqual(m_Plates))
            return;
        m_Plates.Clear();
        m_Plates.AddRange(m_Measured);
        FindBuildings(rig.ViewRotation);
        SpreadMarkers();
    }

    private void FindBuildings(Quaternion view)
    {
        m_Buildings.Clear();
        foreach (WorldArea area in WorldMapManager.Get()!.GetAreas().Where(static area => area.Node.Transform.ChildCount > 0))
            m_Buildings.Add((area, s_Building.Move(Flatten(area.Node.Transform.Position, view))));
        foreach (Vector3 landmark in MapScenery.Landmarks)
            m_Buildings.Add((null, s_Landmark.Move(Flatten(landmark, view))));
    }

    /// <summary>Their size on the screen stays the same, so how much room they have depends on the zoom.</summary>
    private void SpreadMarkers()
    {
        WorldMapMarker[] markers = [.. PlacedMarkers];
        if (markers.Length == 0)
            return;
        MarkerSpacing.Spread(CollectionsMarshal.AsSpan(m_Measured), Array.FindIndex(markers, static marker => marker.IsHeadquarters),
            GAP * markers[0].Transform.LossyScale.X);
        for (int i = 0; i < markers.Length; i++)
            markers[i].ShiftPlate(m_Measured[i].X - m_Plates[i].X);
    }
}
