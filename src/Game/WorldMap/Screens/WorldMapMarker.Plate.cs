using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Where the plate is: in front of its building, or behind it if it would cover the headquarters there. It gives way to other buildings, the HUD and
/// the edge of the window, and disappears while it would seem to belong to the selected area.
/// </summary>
public sealed partial class WorldMapMarker
{
    /// <summary>How far a plate behind a building is above the point that it marks.</summary>
    private const float RISE = 23;

    /// <summary>How far a sign lies within its clouds, in metres.</summary>
    private const float CLOUD_DEPTH = 1.1f;

    /// <summary>How much further within its area a plate lies from near, so that its name doesn't cover the next building, in metres.</summary>
    private const float NAME_DEPTH = .6f;

    /// <summary>As <see cref="NAME_DEPTH"/>, for an enemy's base, which must stay in sight.</summary>
    private const float ENEMY_DEPTH = .3f;

    /// <summary>How far the small sign of such a base, which takes the place of the plate from afar, lies within its area.</summary>
    private const float SIGN_DEPTH = .6f;

    /// <summary>Seconds until the next search for a free place while nothing seems to have changed but perhaps other plates.</summary>
    private const float REST_INTERVAL = 1;

    /// <summary>Seconds between two searches while the view moves, and the fraction of the remaining way that a plate moves or fades in 1/30 s.</summary>
    private const float SEARCH_INTERVAL = .1f, SPEED = .2f;

    /// <summary>How much worse it is to hide a square metre of a building than to lie a metre beside the building.</summary>
    private const float HIDING_COST = 12;

    /// <summary>The share of a plate's width along which its tip follows the building.</summary>
    private const float TIP_RANGE = .32f;

    /// <summary>Stands for the way to the other side of the building, which depends on the zoom, and is the least it can be.</summary>
    private const float BEHIND = 1.7f;

    /// <summary>The part of a building that must be in sight for its plate to look for another place: its height above the foot, and its size.</summary>
    private const float MIDDLE = .4f, MIDDLE_SIZE = .6f;

    /// <summary>The headquarters with its plate, in metres from the marker.</summary>
    private static readonly Rect s_Headquarters = new(-1.05f, -.46f, 2.1f, 2.5f);

    /// <summary>Where a plate would seem to belong to an area, in metres from its centre.</summary>
    private static readonly Rect s_Area = new(-1.1f, -.9f, 2.2f, 2.1f);

    /// <summary>Where a plate can give way to, in metres to the right and upwards.</summary>
    private static readonly Vector2[] s_Ways =
    [
        .. from up in (float[])[0, -.15f, .15f, -.3f, .3f, BEHIND]
        from right in (float[])[0, .15f, -.15f, .3f, -.3f, .5f, -.5f, .75f, -.75f, 1, -1, 1.25f, -1.25f, 1.6f, -1.6f]
        select new Vector2(right, up),
    ];

    private float m_PinScale = 1, m_Presence = 1, m_Nearness;
    private bool m_IsBehind, m_IsAside;
    private double m_NextSearch, m_NextCheck;

    /// <summary>At the last search; the first is the camera's place.</summary>
    private (Vector3 Eye, WorldArea? Selected, bool IsCovered) m_Searched;

    /// <summary>Metres from where the plate belongs: to keep off other plates, and to keep off everything else, now and soon.</summary>
    private Vector2 m_Shift, m_Way, m_NextWay;

    public bool IsHeadquarters => m_Area?.Node.Item is WorldMapHQNode;

    /// <summary>Returns what the marker covers in the plane of the view, in metres, if nothing is in its way.</summary>
    public Rect GetPlate(Quaternion view) =>
        IsHeadquarters ? s_Headquarters.Move(WorldMapHUDManager.Flatten(Transform.Position, view)) : AddCaption(GetPin(view));

    /// <summary>Returns what it covers at present.</summary>
    public Rect FindPlate(Quaternion view) => GetPlate(view).Move(m_Shift + m_NextWay);

    /// <param name="way">Metres to the right of where it belongs.</param>
    public void ShiftPlate(float way) => m_Shift = new Vector2(way, 0);

    /// <summary>The roofs of the headquarters reach up to the buildings of the two areas behind it.</summary>
    private static bool IsBehindHeadquarters(WorldArea area)
    {
        if (WorldMapManager.Get()?.GetArea(WorldMapManager.BASE_AREA_ID) is not { } home)
            return false;
        Vector3 away = area.Node.Transform.Position - home.Node.Transform.Position;
        return MathF.Abs(away.X) < WorldMapManager.HEX_HALF_WIDTH * 1.5f && away.Z is > 1 and < 3;
    }

    private Rect GetPin(Quaternion view)
    {
        float scale = Transform.LossyScale.X;
        Vector2 size = (m_Cover.Place?.Size ?? Vector2.Zero) * (m_PinScale * scale);
        Vector2 center = WorldMapHUDManager.Flatten(Transform.Position, view) + (m_IsBehind ? new Vector2(0, RISE * scale) : Vector2.Zero);
        return new Rect(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);
    }

    /// <summary>A name can be wider than the pin to which it belongs.</summary>
    private Rect AddCaption(Rect pin)
    {
        if (m_Nearness <= 0 || m_Caption is not { } caption)
            return pin;
        Vector2 size = caption.Size * Transform.LossyScale.X;
        float width = MathF.Max(size.X, pin.Width);
        return new Rect(pin.Center.X - width / 2, m_IsBehind ? pin.Y : pin.Y - size.Y, width, pin.Height + size.Y);
    }

    /// <summary>Its texts stay still.</summary>
    private void Swell(Transform pin)
    {
        float scale = OPEN_SCALE + PULSE * (float)Math.Sin(Time.Now * PULSE_RATE);
        pin.LocalScale = new Vector3(scale);
        m_CampaignHome.Transform.LocalScale = new Vector3(OPEN_SCALE / scale);
        m_CampaigNameText.Transform.LocalScale = new Vector3(OPEN_SCALE / scale);
    }

    /// <param name="nearness">1 where names are shown, which need the lower part of their own area.</param>
    private void PlacePlate(WorldArea area, float nearness)
    {
        m_Nearness = nearness;
        m_IsBehind = IsBehindHeadquarters(area);
        Transform.Position = m_IsBehind ? area.Node.BackPosition : area.Node.MarkerPosition;
        bool isEnemy = area.GetState() == WorldArea.State.Invasion;
        if (isEnemy && m_IsSign)
            Transform.Position += (m_IsBehind ? -Vector3.UnitZ : Vector3.UnitZ) * SIGN_DEPTH;
        else if (!m_IsBehind && !IsHeadquarters)
            Transform.Position += Vector3.UnitZ * ((isEnemy ? ENEMY_DEPTH : NAME_DEPTH) * nearness);
        if (m_IsOnClouds)
            Transform.Position += Vector3.UnitZ * CLOUD_DEPTH;
    }

    /// <summary>Moves the plate to where it can be read.</summary>
    private void GiveWay(Quaternion view)
    {
        if (!IsLeftOut && IsSearchDue() && m_Area != null && m_Cover.Place is { } pin)
        {
            m_NextWay = FindWay(m_Area, pin, view);
            m_IsAside = WorldMapManager.Get()?.SelectedArea is { } selected && selected != m_Area
                && s_Area.Move(WorldMapHUDManager.Flatten(selected.Node.Transform.Position, view)).Overlaps(GetPin(view).Move(m_Shift + m_NextWay));
        }

        m_Way = Vector2.Distance(m_Way, m_NextWay) < .01f ? m_NextWay : Vector2.Lerp(m_Way, m_NextWay, Time.Ease(SPEED));
        m_Presence = float.Lerp(m_Presence, m_IsAside || IsLeftOut ? 0 : 1, Time.Ease(SPEED));
        Vector2 place = (m_Shift + m_Way) / Transform.LossyScale.X + (m_IsBehind ? new Vector2(0, RISE) : Vector2.Zero);
        if (m_ButtonPress.Rect.AnchoredPosition == place)
            return;
        m_ButtonPress.Rect.AnchoredPosition = place;
        TurnPlate(m_IsBehind || m_NextWay.Y >= BEHIND, place.X);
    }

    private bool IsSearchDue()
    {
        Vector3 eye = TopDownCameraManager.GetMainCamera()?.Transform.Position ?? Vector3.Zero;
        (Vector3, WorldArea?, bool) now = (eye, WorldMapManager.Get()?.SelectedArea, m_Cover.IsCovered);
        if (Time.RealNow < (now == m_Searched ? m_NextCheck : m_NextSearch))
            return false;
        m_Searched = now;
        m_NextSearch = Time.RealNow + SEARCH_INTERVAL;

        // All plates come to rest at once, and should not all search in the same frame.
        m_NextCheck = Time.RealNow + REST_INTERVAL * Rng.Shared.Float(.5f, 1);
        return true;
    }

    /// <summary>Returns the shortest way to a place where the plate is free and hides the least.</summary>
    private Vector2 FindWay(WorldArea area, RectTransform pin, Quaternion view)
    {
        if (WorldMapHUDManager.Get() is not { } map || IsHeadquarters)
            return Vector2.Zero;
        Rect home = GetPin(view).Move(m_Shift);
        float pixels = m_ButtonPress.Rect.ScreenRect.Width / (m_ButtonPress.Rect.Size.X * Transform.LossyScale.X);
        Vector2 size = home.Size * pixels, place = pin.ScreenRect.Center - m_Way * pixels - size / 2;
        var shown = new Rect(place.X, place.Y, size.X, size.Y);
        bool isCovered = m_Way == m_NextWay && m_Way == Vector2.Zero ? m_Cover.IsCovered : m_Cover.IsCoveredAt(shown);

        // Aside from its clouds, a sign would seem to be about the sea.
        if (isCovered ? m_IsOnClouds || !IsInSight() : map.MeasureHidden(area, home) == 0)
            return Vector2.Zero;

        float behind = WorldMapHUDManager.Flatten(area.Node.BackPosition, view).Y + RISE * Transform.LossyScale.X - home.Center.Y;
        return s_Ways.Where(way => way.Y < BEHIND || !m_IsBehind)
            .Select(way => (Cost: way.Length(), Way: way.Y >= BEHIND ? way with { Y = behind } : way))
            .OrderBy(other => other.Cost + HIDING_COST * map.MeasureHidden(area, home.Move(other.Way)))
            .Select(static other => other.Way)
            .FirstOrDefault(way => !m_Cover.IsCoveredAt(shown.Move(way * pixels)) && !map.IsTaken(home.Move(way), this, view));

        bool IsInSight()
        {
            Vector2 middle = WorldMapHUDManager.Flatten(area.Node.Transform.Position, view) + new Vector2(0, MIDDLE);
            Vector2 corner = shown.Center + (middle - home.Center - new Vector2(MIDDLE_SIZE / 2)) * pixels;
            return !MarkerCover.IsUnderUI(new Rect(corner.X, corner.Y, MIDDLE_SIZE * pixels, MIDDLE_SIZE * pixels));
        }
    }

    /// <summary>Lets the tip point at the building, and puts the caption on the other side.</summary>
    /// <param name="way">How far the plate is to the right of the building, in canvas units.</param>
    private void TurnPlate(bool isBehind, float way)
    {
        if (m_Cover.Place is not { } pin)
            return;
        float along = Math.Clamp(-way / (pin.Size.X * m_PinScale), -TIP_RANGE, TIP_RANGE);
        PinPoint.Turn(pin, isBehind ? -Vector2.UnitY : Vector2.UnitY, along);
        foreach (Group group in m_Captions)
        {
            var caption = (RectTransform)group.Transform;
            float edge = isBehind ? 1 : 0, gap = MathF.Abs(caption.AnchoredPosition.Y);
            caption.AnchorMin = caption.AnchorMax = new Vector2(.5f, edge);
            caption.Pivot = new Vector2(.5f, 1 - edge);
            caption.AnchoredPosition = new Vector2(0, isBehind ? -gap : gap);
        }
    }
}
