namespace Ironvale.Game;

/// <summary>Where the plate is: in front of its building, or behind it if it would cover the headquarters there.</summary>
public sealed partial class WorldMapMarker
{
    /// <summary>How far a plate behind a building is above the point that it marks.</summary>
    private const float RISE = 23;

    /// <summary>The headquarters with its plate, in metres from the marker.</summary>
    private static readonly Rect s_Headquarters = new(-1.05f, -.46f, 2.1f, 2.25f);

    private float m_PinScale = 1, m_Rise;

    public bool IsHeadquarters => m_Area?.Node.Item is WorldMapHQNode;

    /// <summary>Returns what the marker covers in the plane of the view, in metres.</summary>
    public Rect GetPlate(Quaternion view)
    {
        Vector3 place = Vector3.Transform(Transform.Position, Quaternion.Inverse(view));
        if (IsHeadquarters)
            return s_Headquarters with { X = place.X + s_Headquarters.X, Y = place.Y + s_Headquarters.Y };
        Vector2 size = (m_Cover.Place?.Size ?? Vector2.Zero) * (m_PinScale * Transform.LossyScale.X);
        return new Rect(place.X - size.X / 2, place.Y + m_Rise * Transform.LossyScale.X - size.Y / 2, size.X, size.Y);
    }

    /// <param name="way">Metres to the right of where it belongs.</param>
    public void ShiftPlate(float way) => m_ButtonPress.Rect.AnchoredPosition = new Vector2(way / Transform.LossyScale.X, m_Rise);

    /// <summary>The roofs of the headquarters reach up to the buildings of the two areas behind it.</summary>
    private static bool IsBehindHeadquarters(WorldArea area)
    {
        if (WorldMapManager.Get()?.GetArea(WorldMapManager.BASE_AREA_ID) is not { } home)
            return false;
        Vector3 away = area.Node.Transform.Position - home.Node.Transform.Position;
        return MathF.Abs(away.X) < WorldMapManager.HEX_HALF_WIDTH * 1.5f && away.Z is > 1 and < 3;
    }

    /// <summary>Its texts stay still.</summary>
    private void Swell(Transform pin)
    {
        float scale = OPEN_SCALE + PULSE * (float)Math.Sin(Time.Now * PULSE_RATE);
        pin.LocalScale = new Vector3(scale);
        m_CampaignCaption.LocalScale = new Vector3(1 / scale);
        m_CampaigNameText.Transform.LocalScale = new Vector3(OPEN_SCALE / scale);
    }

    private void PlacePlate(WorldArea area)
    {
        bool isBehind = IsBehindHeadquarters(area);
        Transform.Position = isBehind ? area.Node.BackPosition : area.Node.MarkerPosition;
        if (!isBehind)
            return;
        m_Rise = RISE;
        PinPoint.Turn(m_Cover.Place, -Vector2.UnitY);
        foreach (Group group in m_Captions)
        {
            var caption = (RectTransform)group.Transform;
            caption.AnchorMin = caption.AnchorMax = new Vector2(.5f, 1);
            caption.Pivot = new Vector2(.5f, 0);
            caption.AnchoredPosition *= -1;
        }
    }
}
