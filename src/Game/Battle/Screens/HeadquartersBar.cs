using static Ironvale.Game.BraskColorManager;
using Objective = Ironvale.Game.VictoryConditions.Objective;

namespace Ironvale.Game.UI;

/// <summary>
/// The health of the headquarters, which decide the battle. While they are struck, the bar slides out from behind the clock: over the roof, it would
/// hide those who fight there.
/// </summary>
public sealed class HeadquartersBar : Behaviour
{
    /// <summary>Below this fraction of their health, the headquarters are about to fall: the bar's rim glows, and the house on it beats.</summary>
    public const float FALLING = .2f;

    /// <summary>How much larger that house gets each time.</summary>
    private const float BEAT = .25f;

    /// <summary>How long the bar stays after the fall, until the last of the health has broken off.</summary>
    private const float REST_SECONDS = .8f;

    private const float SLIDE_SECONDS = .35f;

    /// <summary>How long it stays after a blow. Even slow guns strike again within that time.</summary>
    private const float SECONDS_AFTER_BLOW = 5;

    /// <summary>In canvas units, between the clock and the bar.</summary>
    private const float GAP = 5;

    /// <summary>The fraction that stays filled while the headquarters stand.</summary>
    private const float LEAST_FILL = .02f;

    /// <summary>The bar is shown until none are left.</summary>
    private float m_Seconds;

    /// <summary>The fraction of the health that was missing after the last blow, and when that was.</summary>
    private float m_Lost;
    private double m_Blow = double.MinValue;

    [Authored] private RectTransform m_Clock = null!;
    [Authored] private Group m_Bar = null!;
    [Authored] private Image m_Plate = null!, m_Health = null!, m_HousePlate = null!;
    [Authored] private SceneObject m_House = null!;
    [Authored] private LostHealth m_Loss = null!;
    [Authored] private UIColorAnimationHandler m_Flash = null!;
    [Authored] private Color m_UsualPlate = Color.White, m_FallingPlate = Color.White;

    public bool IsShown => m_Seconds > 0;

    private RectTransform Rect => (RectTransform)Transform;

    protected override void AfterFrame()
    {
        float lost = ObjectiveBehaviour.GetProgress(Objective.HQ);
        if (lost > m_Lost)
            m_Blow = Time.Now;
        m_Lost = lost;
        bool isNeeded = Time.Now < m_Blow + SECONDS_AFTER_BLOW && !ObjectiveBehaviour.IsComplete(Objective.HQ);
        if (isNeeded && m_Seconds <= 0)
            Open();
        m_Seconds = Maths.MoveTowards(m_Seconds, isNeeded ? SLIDE_SECONDS + REST_SECONDS : 0, Time.RealStep);
        m_Bar.Object.Active = m_Seconds > 0;
        if (m_Seconds <= 0)
            return;
        ShowHealth(1 - lost);
        ShowFall();
        Slide(Maths.Smooth(0, 1, Maths.Clamp01(m_Seconds / SLIDE_SECONDS)));
    }

    private void Open()
    {
        BraskColorManager palette = BraskColorManager.Get()!;
        m_Health.Color = palette.GetColor(BraskColors.EnemyHealthBar);
        m_HousePlate.Color = palette.GetColor(BraskColors.EnemyLevelBar);
    }

    private void ShowHealth(float left)
    {
        float shown = left > 0 ? MathF.Max(left, LEAST_FILL) : 0;
        if (shown == m_Health.Amount)
            return;
        if (shown < m_Health.Amount)
            m_Flash.PlayAnimation();
        m_Health.Amount = shown;
        m_Loss.Follow(shown);
    }

    private void ShowFall()
    {
        float beat = m_Health.Amount < FALLING ? EndangeredSquad.Glow : 0;
        m_House.Transform.LocalScale = Vector3.One * (1 + BEAT * beat);
        m_Plate.Color = Color.Lerp(m_UsualPlate, m_FallingPlate, beat);
    }

    /// <param name="share">0 above the window, and 1 below the clock, which grows towards the end.</param>
    private void Slide(float share)
    {
        float clock = m_Clock.Object.ActiveInTree ? (Display.Height - m_Clock.ScreenRect.Y) / (Rect.Canvas?.ScaleFactor ?? 1) : 0;
        Rect.AnchoredPosition = new Vector2(0, Maths.Lerp(Rect.Size.Y, -clock - GAP, share));
        m_Bar.Alpha = share;
    }
}
