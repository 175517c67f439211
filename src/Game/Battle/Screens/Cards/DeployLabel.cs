namespace Ironvale.Game.UI;

/// <summary>The plate that names the squad or spell being placed and, for a moment, explains what to do with a card or why it was refused.</summary>
public sealed class DeployLabel : Behaviour
{
    private const float NOTICE_SECONDS = 2, HINT_SECONDS = 3, EXPLANATION_SECONDS = 5, FADE_SECONDS = .25f;
    private const float MARGIN = 8;
    private const int DETAIL_FONT_REDUCTION = 8, NOTICE_FONT_REDUCTION = 5;

    /// <summary>How much larger a warning gets each time that it throbs.</summary>
    private const float THROB_GROWTH = .07f;

    /// <summary>Pivots that put the plate above a point, and below it.</summary>
    private const float ABOVE = -.2f, BELOW = 1.1f;

    private float m_NoticeTimer;

    /// <summary>The text of the hint that is shown and may be kept.</summary>
    private string? m_KeptHint;
    private float? m_FontSize;

    [Authored] private Text m_Text = null!;
    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Plate = null!;
    [Authored] private Sprite? m_UsualPlate, m_WarningPlate;

    /// <summary>Shows whom a warning is about.</summary>
    [Authored] private Image m_Portrait = null!;
    [Authored] private SceneObject m_Window = null!;

    /// <summary>Shows where they are, and takes the clicks on a warning.</summary>
    [Authored] private SquadBeacon m_Beacon = null!;
    [Authored] private SceneObject m_Visit = null!;

    /// <summary>Warnings hang from it. The camera keeps squads away from there, but not from the cards.</summary>
    [Authored] private RectTransform m_Clock = null!;

    /// <summary>Whether it hangs from the clock.</summary>
    public bool IsWarning => Object.Active && m_Window.Active;

    /// <summary>The size of names, as the template sets it.</summary>
    private float FontSize => m_FontSize ??= m_Text.Size;

    private RectTransform Rect => (RectTransform)Transform;

    /// <summary>Names a card and, if it can be upgraded, its level.</summary>
    public void ShowCard(CardData card)
    {
        bool hasLevels = card.m_Level > 1 || CardDB.Get(card.m_UpgradesToID) != null;
        m_Text.Size = FontSize;
        Show(card.GetTextName(), hasLevels ? $"{LocUtil.Localize("Text_Unit_Lvl")} {card.m_Level}" : null);
    }

    private void Show(string text, string? detail)
    {
        m_Text.Value = detail == null ? text : $"{text}\n<size={m_Text.Size - DETAIL_FONT_REDUCTION}>{detail}</size>";
        m_Group.Alpha = 1;
        m_NoticeTimer = 0;
        m_KeptHint = null;
        SetBlocked(false);
        SetWarning(false);
        Object.Active = true;
    }

    /// <summary>Shows a reason in the blocked colour and fades it out.</summary>
    public void ShowNotice(string key, Vector2 screenPoint)
    {
        ShowFor(NOTICE_SECONDS, LocUtil.Localize(key), screenPoint, FontSize - NOTICE_FONT_REDUCTION);
        SetBlocked(true);
    }

    /// <summary>Fades out unless another text replaces it.</summary>
    /// <param name="key">The key of its text.</param>
    /// <param name="screenPoint">What it is about, in pixels.</param>
    /// <param name="arguments">Fill its text.</param>
    public void ShowHint(string key, Vector2 screenPoint, params ReadOnlySpan<object?> arguments) =>
        ShowFor(HINT_SECONDS, LocUtil.Localize(key, arguments), screenPoint, FontSize);

    /// <summary>Shows a hint for longer, unless the label says something else. Call it again before it fades.</summary>
    /// <inheritdoc cref="ShowHint"/>
    public void KeepHint(string key, Vector2 screenPoint)
    {
        if (Object.Active && m_KeptHint != key)
            return;
        ShowHint(key, screenPoint);
        m_KeptHint = key;
    }

    /// <summary>What a kept hint asked for has been done.</summary>
    public void EndHint(string key)
    {
        if (m_KeptHint == key)
            m_NoticeTimer = MathF.Min(m_NoticeTimer, FADE_SECONDS);
    }

    /// <summary>Shows a longer text, which is smaller and stays longer, or until <see cref="EndHint"/>.</summary>
    /// <inheritdoc cref="ShowHint"/>
    public void Explain(string key, Vector2 screenPoint)
    {
        ShowFor(EXPLANATION_SECONDS, LocUtil.Localize(key), screenPoint, FontSize - DETAIL_FONT_REDUCTION);
        m_KeptHint = key;
    }

    /// <summary>Warns of what happens to a squad, on a red plate that throbs, and shows where it is. A click brings the view there.</summary>
    /// <param name="key">The key of its text.</param>
    /// <param name="card">Of the squad.</param>
    public void Warn(string key, UnitSpawningPanel card)
    {
        m_Portrait.Sprite = SpriteLoader.GetImage(card.GetUnitData()!.GetCoreID());
        ShowFor(SquadAlarm.WARNING_SECONDS, LocUtil.Localize(key), card.NoticePoint, FontSize);
        SetWarning(true);
        var clock = m_Clock.ScreenRect;
        Place(clock.Center with { Y = clock.Y });
        m_Beacon.Show(card);
    }

    /// <summary>What it warned of has happened, or is averted.</summary>
    public void EndWarning()
    {
        if (IsWarning)
            m_NoticeTimer = MathF.Min(m_NoticeTimer, FADE_SECONDS);
    }

    /// <summary>A notice stays until its time is up.</summary>
    public void Hide()
    {
        if (m_NoticeTimer > 0)
            return;
        Object.Active = false;
        m_Beacon.EndWarning();
    }

    /// <summary>Also removes a notice: once another card is chosen, what it says is out of date.</summary>
    public void Clear()
    {
        m_NoticeTimer = 0;
        Hide();
    }

    public void SetBlocked(bool blocked) => m_Text.Color = blocked ? UnitPlacementMarker.BlockedColor : Color.White;

    /// <summary>Puts the label over a point in pixels, raised by canvas units.</summary>
    public void Place(Vector2 screenPoint, float raise = 0)
    {
        if (Rect.Parent is not RectTransform parent || parent.ToLocal(screenPoint) is not { } point)
            return;
        Rect.AnchoredPosition = point - parent.Rect.Position + new Vector2(0, raise);

        // The new text may need more room than the last one.
        LayoutPass.RebuildNow(Rect);
        KeepOnScreen();
    }

    protected override void AfterFrame()
    {
        KeepOnScreen();
        if (m_NoticeTimer <= 0)
            return;
        m_NoticeTimer -= Time.RealStep;
        m_Group.Alpha = Maths.Clamp01(m_NoticeTimer / FADE_SECONDS);
        if (m_Window.Active)
            Rect.LocalScale = Vector3.One * (1 + THROB_GROWTH * MathF.Abs(MathF.Sin(m_NoticeTimer / SquadAlarm.THROB_SECONDS * MathF.PI)));
        Hide();
    }

    private void SetWarning(bool warns)
    {
        m_Window.Active = m_Visit.Active = warns;
        if (!warns)
            m_Beacon.EndWarning();
        Rect.Pivot = Rect.Pivot with { Y = warns ? BELOW : ABOVE };
        m_Plate.Sprite = warns ? m_WarningPlate : m_UsualPlate;
        Rect.LocalScale = Vector3.One;
    }

    private void ShowFor(float seconds, string text, Vector2 screenPoint, float fontSize)
    {
        m_Text.Size = fontSize;
        Show(text, null);
        Place(screenPoint);
        m_NoticeTimer = seconds;
    }

    private void KeepOnScreen()
    {
        Vector2 min = (Rect.Size * Rect.Pivot) + new Vector2(MARGIN);
        Vector2 max = ((RectTransform)Rect.Parent!).Size - (Rect.Size * (Vector2.One - Rect.Pivot)) - new Vector2(MARGIN);
        Rect.AnchoredPosition = Vector2.Clamp(Rect.AnchoredPosition, min, max);
    }
}
