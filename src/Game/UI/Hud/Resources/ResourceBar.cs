using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A counter with a fill bar. Both animate to a new value; an announced gain is counted as its icons arrive.</summary>
public class ResourceBar : LoadingClientBehaviour
{
    private const float LEAST_FILL = .001f;

    private float m_CurrentAnchor = 1;
    private float m_Timer;
    private int m_IncrementCount;
    private int m_Increments;
    private bool m_AnimateValueChange;
    private bool m_FollowsIcons;
    private bool m_Bipped = true;
    private bool m_ChangedColor;

    [Authored] public CurrencyType Type { get; private set; }
    [Authored] public Button? Button { get; private set; }

    /// <summary>Extends from the left in proportion to the amount; optional.</summary>
    [Authored] public RectTransform? Bar { get; private set; }
    [Authored] public Text? Number { get; private set; }
    [Authored] public Image? Picture { get; private set; }
    [Authored] public ParticleSystem? CollectParticle { get; private set; }
    [Authored] public UIBipAnimation? BarBip { get; private set; }
    [Authored] public UIBipAnimation? IconBip { get; private set; }
    [Authored] public UISqueeAnimation? IconSquee { get; private set; }
    [Authored] public UIBaseAnimationHandler? BarColorLoss { get; private set; }
    [Authored] public UIBaseAnimationHandler? BarColorGain { get; private set; }

    /// <summary>Says that nothing more fits into the storage.</summary>
    [Authored] public SceneObject? FullMark { get; private set; }

    /// <summary>Writes the sum of an announced gain beside the counter.</summary>
    [Authored] public RisingFigure? Earned { get; private set; }

    /// <summary>Plays when storage becomes full.</summary>
    [Authored] public UIBaseAnimationHandler? FullAnim { get; private set; }

    /// <summary>Plays when a fake amount is removed again.</summary>
    [Authored] public UIBaseAnimationHandler? LossAnim { get; private set; }

    /// <summary>Duration of the animation between two values, in seconds.</summary>
    [Authored] public float Duration { get; private set; } = 3;

    /// <summary>Shows the capacity after the amount.</summary>
    [Authored] public bool DisplayMax { get; private set; }

    public RectTransform Icon => Picture!.Rect;

    /// <summary>The animation's start value; -1 before the first one.</summary>
    protected long Amount { get; private set; } = -1;

    /// <summary>The animation's target value.</summary>
    protected long ReadAmount { get; private set; }

    protected long MaxAmount { get; set; } = 1;

    protected bool CanAnimateFill { get; set; }

    /// <summary>True if the value includes an amount that the player doesn't own.</summary>
    protected bool Faked { get; private set; }

    /// <summary>Losses don't wait for icons.</summary>
    protected bool MayAnimate => Amount != ReadAmount && (!m_AnimateValueChange || ReadAmount < Amount);

    /// <summary>How much of the change may be counted by now.</summary>
    private float Arrived => m_FollowsIcons && ReadAmount > Amount ? MathF.Min((float)m_Increments / m_IncrementCount, 1) : 1;

    private float Progress => Duration > 0 ? Maths.Clamp01(m_Timer / Duration) : 1;

    /// <summary>Announces a gain, with the number of icons on their way.</summary>
    public void StartValueAnimation(int steps)
    {
        if (steps < 1)
        {
            m_AnimateValueChange = false;
            return;
        }

        // The last gain may still be counted.
        Amount += (long)((ReadAmount - Amount) * (double)Progress);
        m_Timer = 0;
        m_Bipped = false;
        m_IncrementCount = steps;
        m_Increments = 0;
        m_AnimateValueChange = m_FollowsIcons = true;
        if (!IconBip.Exists())
            return;
        IconBip.Iterations = steps;
        IconBip.BipDegredation = (Icon.LocalScale.X - IconBip.Scale) / steps;
    }

    /// <summary>Called when an icon arrives.</summary>
    public void IncrementAnimation()
    {
        m_AnimateValueChange = false;
        m_Increments++;
        if (IconBip is { IsRunning: false })
            IconBip.BipEvent();
        if (m_Increments == m_IncrementCount)
            IconBip?.RunFinalBip();
        PlayCollectParticle();
        PostLoadUpdate();
    }

    /// <summary>Shows more than the player has, until the animation ends.</summary>
    public void AddFakeCurrency(long amount)
    {
        m_Timer = 0;
        Faked = true;
        ReadAmount += amount;
    }

    public void SetValues(long amount, long max)
    {
        m_Timer = 0;
        Amount = 0;
        ReadAmount = amount;
        MaxAmount = max;
        m_ChangedColor = false;
        CanAnimateFill = true;
        Write(amount);
    }

    /// <summary>Highlights a number that changes, and number and bar when storage is full.</summary>
    public void ColorValues()
    {
        Color? full = IsFull() ? BraskColorManager.Get()?.GetColor(BraskColorManager.BraskColors.CantUpgradeHQ) : null;
        FullMark?.Active = full != null;
        Number!.Color = TintChange(full ?? Skin.Inks.Text);
        Bar?.Get<Image>()?.Color = full ?? Skin.Inks.Fill;
    }

    public void PlayCollectParticle()
    {
        if (!CollectParticle.Exists())
            return;
        CollectParticle.Object.Active = true;
        CollectParticle.Play();
    }

    protected override void WhenEnabled()
    {
        CanAnimateFill = m_FollowsIcons = false;
        Write(0);
    }

    protected override void PostLoadStart() => Picture!.Sprite = SpriteLoader.GetCurrencyImage(Type) ?? Picture.Sprite;

    /// <summary>Sets the target value, optionally without animation.</summary>
    protected void Aim(long amount, bool atOnce = false)
    {
        if (atOnce)
            Amount = amount;
        ReadAmount = amount;
        m_Timer = 0;
        m_ChangedColor = false;

        // Nothing is left to animate, but the text may be from before, or from the middle of an animation.
        if (Amount == ReadAmount)
            Write(Amount);
    }

    protected override void PostLoadUpdate()
    {
        if (!CanAnimateFill)
            return;
        m_Timer = MathF.Min(m_Timer + Time.Step, Duration * Arrived);
        Flash();
        MoveFill();
        long shown = Amount + (long)((ReadAmount - Amount) * (double)Progress);
        if (m_Timer >= Duration)
            Settle();
        Write(m_Timer >= Duration ? ReadAmount : shown);
    }

    /// <summary>Shows the current amount without animating; the capacity may have changed.</summary>
    protected void Rest()
    {
        if (!Bar.Exists())
            return;
        m_CurrentAnchor = Math.Clamp(ShareOf(Amount), LEAST_FILL, 1);
        Bar.AnchorMax = Bar.AnchorMax with { X = m_CurrentAnchor };
    }

    /// <summary>A full bar bumps once after each announced gain.</summary>
    protected bool TakeFullBump()
    {
        if (m_Bipped)
            return false;
        m_Bipped = true;
        BarBip?.BipEvent();
        return true;
    }

    /// <summary>Whether the number is followed by its maximum.</summary>
    protected virtual bool ShowsMax => DisplayMax && MaxAmount > 0;

    protected float ShareOf(long value) => MaxAmount > 0 ? value / (float)MaxAmount : 1;

    protected void Write(long amount)
    {
        string text = Core.Util.FormatNumber(amount);
        LocUtil.AssignText(Number, ShowsMax ? $"{text}/{Core.Util.FormatNumber(MaxAmount)}" : text);
    }

    /// <summary>Not before the bar shows it: a gain is owned before it has been counted.</summary>
    private bool IsFull() =>
        m_CurrentAnchor >= 1 && Type is CurrencyType.Gold or CurrencyType.Oil or CurrencyType.Metal && BraskUtil.OverMaxStorageCapacity(Type);

    private void Flash()
    {
        if (m_ChangedColor || Amount == ReadAmount)
            return;
        m_ChangedColor = true;
        if (ReadAmount < Amount)
            IconSquee?.SqueeEvent();
        (ReadAmount < Amount ? BarColorLoss : BarColorGain)?.PlayAnimation();
        if (m_FollowsIcons && ReadAmount > Amount)
            Earned?.Add(ReadAmount - Amount);
    }

    /// <summary>Green for a gain; it fades as the number comes to rest. A payment just counts down: red is for what is too dear.</summary>
    private Color TintChange(Color usual)
    {
        if (!CanAnimateFill || ReadAmount <= Amount || BraskColorManager.Get() is not { } colors)
            return usual;
        return Color.Lerp(colors.GetColor(BraskColorManager.BraskColors.PipDeltaGreen), usual, Progress * Progress * Progress);
    }

    private void MoveFill()
    {
        if (!Bar.Exists())
            return;
        if (MaxAmount != 0)
            m_CurrentAnchor = ReadAmount < Amount ? LossAnchor() : GainAnchor();
        Bar.AnchorMax = Bar.AnchorMax with { X = m_CurrentAnchor };
        if (m_CurrentAnchor >= 1 && TakeFullBump())
            FullAnim?.PlayAnimation();
    }

    private float LossAnchor()
    {
        float from = MathF.Min(1, ShareOf(Amount));
        return Maths.Lerp(from, MathF.Max(MathF.Min(from, ShareOf(ReadAmount)), LEAST_FILL), Progress);
    }

    private float GainAnchor()
    {
        float from = MathF.Max(LEAST_FILL, ShareOf(Amount));
        return Maths.Lerp(from, MathF.Min(MathF.Max(from, ShareOf(ReadAmount)), 1), Progress);
    }

    private void Settle()
    {
        Amount = ReadAmount;
        if (!Faked)
            return;
        Faked = false;
        LossAnim?.PlayAnimation();
    }
}
