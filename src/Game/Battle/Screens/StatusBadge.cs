namespace Ironvale.Game.UI;

/// <summary>
/// A picture of what has changed for a unit. It is as small as the bar beside which it is, and fades out while more important signs need its place.
/// </summary>
public sealed class StatusBadge : Behaviour
{
    /// <summary>In canvas units, from its middle to its rim.</summary>
    public const float RADIUS = 11.5f;

    /// <summary>For so long, it swells when it appears, and by how much.</summary>
    private const float SWELL_SECONDS = .3f, SWELLING = .35f;

    private const float FADE_SECONDS = .18f;

    private readonly MarkPlace m_Place = new() { Rank = BarRank.Status, IsWanted = true };
    private float m_Seconds;

    [Authored] private Image m_Plate = null!, m_Picture = null!;
    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Group m_Group = null!;

    /// <summary>Of news that are good for the player, and of bad ones.</summary>
    [Authored] private Color m_Good = Color.White, m_Bad = Color.White;

    /// <summary>After its anchor has placed it.</summary>
    public override int Order => 310;

    public bool HasRoom => m_Place.HasRoom;

    /// <summary>Who has the status.</summary>
    public Unit? Owner => m_Place.Owner;

    /// <param name="unit">Has the status.</param>
    /// <param name="effect">Where it stays.</param>
    /// <param name="picture">Of the status.</param>
    /// <param name="isGood">For the player.</param>
    public void Show(Unit? unit, Transform effect, Sprite? picture, bool isGood)
    {
        m_Place.Owner = unit;
        m_Picture.Sprite = picture;
        m_Plate.Color = isGood ? m_Good : m_Bad;
        m_Anchor.Anchor(effect, Vector3.Zero);
        m_Seconds = m_Group.Alpha = 0;
    }

    protected override void WhenEnabled() => MarkLayout.Add(m_Place);

    protected override void WhenDisabled() => MarkLayout.Remove(m_Place);

    protected override void AfterFrame()
    {
        float scale = ((RectTransform)Transform).Canvas?.ScaleFactor ?? 1, width = 2 * RADIUS * scale;
        Vector2 middle = m_Anchor.ScreenPosition;
        m_Place.Home = new Rect(middle.X - width / 2, middle.Y - width / 2, width, width);
        MarkLayout.Update(scale);
        m_Group.Alpha = Maths.MoveTowards(m_Group.Alpha, HasRoom ? 1 : 0, Time.RealStep / FADE_SECONDS);
        m_Seconds += Time.RealStep;
        Transform.LocalScale = Vector3.One * (1 + SWELLING * MathF.Sin(MathF.PI * Maths.Clamp01(m_Seconds / SWELL_SECONDS)));
    }
}
