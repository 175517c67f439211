namespace Ironvale.Game.UI;

/// <summary>
/// The visible part of a battle card. Squads and tools say the same in the same way:
/// <list type="table">
/// <item><term>ready</term><description>bright, raised above the hand, with a turquoise frame; nothing else has one</description></item>
/// <item><term>chosen</term><description>large, with a golden frame</description></item>
/// <item><term>at work</term><description>bright, in its place, with a bar at its foot: the squad's health or the tool's time</description></item>
/// <item><term>waiting, too dear</term><description>in its place, and filled with light from below until it is ready; it shows the seconds or, in grey, the
/// price</description></item>
/// <item><term>used up</term><description>flat, small and grey, in its place</description></item>
/// </list>
/// The badge in the upper left corner is what it costs (blue) or how often it can still be played (green), and a drop in the upper right one marks a
/// squad that has to dry after the battle. The card's touch area stays in place. It moves in real time, because a selected card slows the game down.
/// </summary>
public sealed class CardFace : Behaviour
{
    private const float RISE_SECONDS = .1f;
    private const float SHAKE_SECONDS = .35f, SHAKE_WIDTH = 7, SHAKE_SWINGS = 3;
    private const float BUMP_SECONDS = .3f, BUMP_SIZE = .08f, BUMP_HEIGHT = 10;
    private const float COVER_SECONDS = .3f, COVERED_ALPHA = .4f;

    /// <summary>How fast a card rises out of the hand once it is ready.</summary>
    private const float LIFT_SECONDS = .18f;

    private const float SPENT_SIZE = .84f;

    /// <summary>It stays as opaque as it was: scenery behind the icon would look like a part of it.</summary>
    private static readonly Color s_SpentFrame = Color.Parse("D2DCE4");

    /// <summary>Size of a card that is pointed at or selected. In the hand it is small, and names would not fit.</summary>
    private const float GROWTH = 1.5f;

    /// <summary>Height of the name above a grown card, in its own units.</summary>
    private const float NAME_HEIGHT = 22;

    /// <summary>What the price of a ready card adds to its height.</summary>
    private const float BADGE_HEIGHT = 7;

    /// <summary>Between the name and the edge of the window, in pixels.</summary>
    private const float NAME_MARGIN = 6;

    private float m_Raised;
    private float m_Lifted;
    private float m_Shake;
    private float m_Bump;
    private float m_Covered;
    private float m_Spent;
    private bool m_IsAtRest = true;
    private bool m_HasName;

    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Frame = null!;
    [Authored] private Sprite? m_ReadyFrame, m_WorkingFrame, m_WaitingFrame;

    /// <summary>The bright edge of a card that can be played now.</summary>
    [Authored] private SceneObject m_ReadyEdge = null!;

    /// <summary>How far a ready card stands out of the hand, in canvas units.</summary>
    [Authored] private float m_Lift;

    /// <summary>Covers from above what is still missing, in time or points.</summary>
    [Authored] private Image m_Missing = null!;

    /// <summary>The bright line at its lower edge.</summary>
    [Authored] private RectTransform? m_Level;

    /// <summary>Flashes when the card has been played, and when it can be played again.</summary>
    [Authored] private Image m_Flash = null!;

    /// <summary>Draws a grown card over its neighbours.</summary>
    [Authored] private Canvas m_Canvas = null!;
    [Authored] private RectTransform m_NamePlate = null!;
    [Authored] private Text m_Name = null!;

    public bool IsRaised { get; set; }

    public bool IsHovered { get; set; }

    /// <summary>The card can be played now.</summary>
    public bool IsReady { get; set; }

    /// <summary>It can't be played now.</summary>
    public bool IsWaiting { get; private set; }

    /// <summary>It has no charge left, or its hero isn't on the field.</summary>
    public bool IsSpent { get; set; }

    /// <summary>The tutorial swallows its clicks, so it must not look as if it could be played.</summary>
    public bool IsCovered { get; set; }

    public bool IsGrown => IsHovered || IsRaised;

    private RectTransform Rect => (RectTransform)Transform;

    /// <returns>How high the card and its name reach, in canvas units.</returns>
    /// <param name="height">Of the card in the hand.</param>
    public float GetTop(float height) => IsGrown ? GROWTH * (height + NAME_HEIGHT) : height + (IsReady ? m_Lift + BADGE_HEIGHT : 0);

    public void SetName(string name)
    {
        m_Name.Value = name;
        m_HasName = true;
    }

    /// <summary>A card that becomes usable again bumps once, with a soft sound.</summary>
    public void SetWaiting(bool waits)
    {
        if (IsWaiting && !waits)
        {
            Bump();
            AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BATTLE_READY);
        }

        IsWaiting = waits;
    }

    /// <param name="share">What is missing until the card can be played; null for nothing.</param>
    public void ShowMissing(float? share)
    {
        m_Missing.Object.Active = share.HasValue;
        float missing = share ?? 0;
        if (missing == m_Missing.Amount)
            return;
        m_Missing.Amount = missing;
        m_Level?.AnchorMin = new Vector2(0, 1 - missing);
        m_Level?.AnchorMax = new Vector2(1, 1 - missing);
    }

    public void Bump() => m_Bump = 1;

    public void Shake() => m_Shake = 1;

    public void Refuse()
    {
        Shake();
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BTN_REFUSED);
    }

    protected override void AfterFrame()
    {
        m_NamePlate.Object.Active = m_HasName && IsHovered;
        float height = IsGrown ? 1 : 0;
        float cover = IsCovered ? 1 : 0, lift = IsReady || IsGrown ? 1 : 0, spent = IsSpent ? 1 : 0;
        m_ReadyEdge.Active = IsReady && !IsRaised;
        m_Frame.Sprite = IsReady ? m_ReadyFrame : IsWaiting ? m_WaitingFrame : m_WorkingFrame;
        bool isAtRest =
            m_Raised == height && m_Shake == 0 && m_Bump == 0 && m_Covered == cover && m_Lifted == lift && m_Spent == spent;
        if (isAtRest && m_IsAtRest)
            return;
        m_IsAtRest = isAtRest;
        m_Raised = Maths.MoveTowards(m_Raised, height, Time.RealStep / RISE_SECONDS);
        m_Shake = Maths.MoveTowards(m_Shake, 0, Time.RealStep / SHAKE_SECONDS);
        m_Bump = Maths.MoveTowards(m_Bump, 0, Time.RealStep / BUMP_SECONDS);
        m_Lifted = Maths.MoveTowards(m_Lifted, lift, Time.RealStep / LIFT_SECONDS);
        m_Spent = Maths.MoveTowards(m_Spent, spent, Time.RealStep / LIFT_SECONDS);
        m_Covered = Maths.MoveTowards(m_Covered, cover, Time.RealStep / COVER_SECONDS);
        m_Canvas.OverrideOrder = m_Raised > 0;
        m_Canvas.SortingOrder = m_Canvas.Root.SortingOrder + 1;
        m_Group.Alpha = Maths.Lerp(1, COVERED_ALPHA, m_Covered);
        m_Frame.Color = Color.Lerp(Color.White, s_SpentFrame, m_Spent).WithAlpha(m_Frame.Color.A);
        m_Flash.Object.Active = m_Bump > 0;
        m_Flash.Color = m_Flash.Color.WithAlpha(m_Bump * m_Bump);
        float bump = MathF.Sin(m_Bump * MathF.PI);
        float swing = MathF.Sin(m_Shake * SHAKE_SWINGS * MathF.Tau) * m_Shake * SHAKE_WIDTH;
        Rect.AnchoredPosition = new Vector2(swing, (bump * BUMP_HEIGHT) + (Maths.Smooth(0, 1, m_Lifted) * m_Lift));
        Rect.LocalScale = new Vector3(Maths.Lerp(Maths.Lerp(1, SPENT_SIZE, m_Spent), GROWTH, Maths.Smooth(0, 1, m_Raised)) + (bump * BUMP_SIZE));
        if (m_NamePlate.Object.Active)
            KeepNameInWindow();
    }

    private void KeepNameInWindow()
    {
        m_NamePlate.AnchoredPosition = m_NamePlate.AnchoredPosition with { X = 0 };
        Rect plate = m_NamePlate.ScreenRect;
        float outside = plate.Right + NAME_MARGIN - Display.Width;
        if (outside > 0)
            m_NamePlate.AnchoredPosition -= new Vector2(outside * m_NamePlate.Size.X / plate.Width, 0);
    }
}
