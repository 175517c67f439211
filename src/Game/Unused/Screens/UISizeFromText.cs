/*
 * Resizes its own rectangle to the preferred size of a text, on each axis that is switched on.
 * SetSizeFromText does the work and stores the text and font size it used; AfterFrame compares
 * these with the current ones and resizes only when they differ. The limits and additions are not
 * watched, so their setters resize at once.
 */
namespace Ironvale.Game.Core.UI;

/// <summary>Sizes its rectangle to fit a text.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class UISizeFromText : Behaviour
{
    private string m_CachedText = "";
    private float m_CachedFontSize = -1;

    /// <summary>If null, the text on the same object is used.</summary>
    [Authored] public Text? SizeFromText { get; private set; }

    [Authored] public bool SetWidth { get; private set; }
    [Authored] public bool SetHeight { get; private set; }
    [Authored] public float MinWidth { get; private set; }
    [Authored] public float MinHeight { get; private set; }

    /// <summary>A negative value means no limit.</summary>
    [Authored] public float MaxWidth { get; private set; } = -1;

    [Authored] public float MaxHeight { get; private set; } = -1;
    [Authored] public float AddedWidth { get; private set; }
    [Authored] public float AddedHeight { get; private set; }

    /// <summary>
    /// Looks for a text only while none is set, so AfterFrame can call it each time and pick up a
    /// text that is added later.
    /// </summary>
    public void Initialize() => SizeFromText ??= Get<Text>();

    public bool IsInitialized() => SizeFromText.Exists();

    public void SetSizeFromText()
    {
        Initialize();
        if (!SizeFromText.Exists())
            return;
        var own = (RectTransform)Transform;
        if (SetWidth)
            own.SetSize(Axis.Horizontal, Limit(SizeFromText.PreferredWidth, MinWidth, AddedWidth, MaxWidth));
        // The height follows from the text's current width, so the width is set first in case the
        // text's rectangle changes with it.
        if (SetHeight)
            own.SetSize(Axis.Vertical, Limit(SizeFromText.PreferredHeightFor(SizeFromText.Rect.Size.X), MinHeight, AddedHeight, MaxHeight));
        CacheValues();
    }

    /// <summary>
    /// Calling this alone marks the current text as handled, and AfterFrame does not resize for it.
    /// </summary>
    public void CacheValues()
    {
        if (!SizeFromText.Exists())
            return;
        m_CachedText = SizeFromText.Value;
        m_CachedFontSize = SizeFromText.Size;
    }

    public bool ValuesChanged() =>
        SizeFromText.Exists() && (!Str.Equals(SizeFromText.Value, m_CachedText) || SizeFromText.Size != m_CachedFontSize);

    public void SetSetWidth(bool value)
    {
        SetWidth = value;
        SetSizeFromText();
    }

    public void SetSetHeight(bool value)
    {
        SetHeight = value;
        SetSizeFromText();
    }

    public void SetMinWidth(float value)
    {
        MinWidth = value;
        SetSizeFromText();
    }

    public void SetMinHeight(float value)
    {
        MinHeight = value;
        SetSizeFromText();
    }

    public void SetMaxWidth(float value)
    {
        MaxWidth = value;
        SetSizeFromText();
    }

    public void SetMaxHeight(float value)
    {
        MaxHeight = value;
        SetSizeFromText();
    }

    public void SetAddedWidth(float value)
    {
        AddedWidth = value;
        SetSizeFromText();
    }

    public void SetAddedHeight(float value)
    {
        AddedHeight = value;
        SetSizeFromText();
    }

    protected override void WhenEnabled() => SetSizeFromText();

    protected override void AfterFrame()
    {
        Initialize();
        if (ValuesChanged())
            SetSizeFromText();
    }

    private static float Limit(float wanted, float min, float added, float max)
    {
        // The minimum applies before the addition and the maximum last, so the maximum wins. A
        // wanted 80 with minimum 100, addition 20 and maximum 110 gives 120, cut to 110; a maximum
        // of -1 leaves 120.
        float size = MathF.Max(min, wanted) + added;
        return max >= 0 ? MathF.Min(size, max) : size;
    }
}
