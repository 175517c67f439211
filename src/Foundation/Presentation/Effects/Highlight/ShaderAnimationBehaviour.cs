namespace Ironvale.Game;

/// <summary>
/// Shows hits, selection, status effects and loss of power on a model. The static methods add the component to the object when needed.
/// </summary>
public sealed class ShaderAnimationBehaviour : Behaviour
{
    private const float HIT_FLASH_DURATION = 0.1f, STAGGER_FLASH_DURATION = 0.2f, VERT_FLASH_DURATION = 0.25f, STATUS_FADE = 0.5f, AT_ONCE = -1;

    /// <summary>Who is under steady fire flashes no more often, and keeps the colours by which one knows them.</summary>
    private const float SECONDS_BETWEEN_FLASHES = .55f;

    private static readonly int s_Color = Shader.Property("_Color");
    private static readonly int s_GlowColor = Shader.Property("_GlowColor");
    private static readonly int s_GlowPulse = Shader.Property("_GlowPulseAmount");
    private static readonly int s_VertColor = Shader.Property("_VertColor");
    private static readonly int s_HitInner = Shader.Property("_HitInner");
    private static readonly int s_HitOutter = Shader.Property("_HitOutter");
    private static readonly int s_HitFade = Shader.Property("_HitFade");

    private readonly List<HighlightAnimation> m_SelectionHighlight = [];

    /// <summary>In the order in which they were first started.</summary>
    private readonly List<HighlightAnimation> m_StatusHighlight = [];
    private Material[] m_Materials = [];
    private (Color Main, Color Glow, float Pulse)[]? m_Powered;
    private HighlightAnimation? m_HitHighlight;
    private double m_LastFlash = double.NegativeInfinity;
    private Color m_VertColor;
    private float m_VertTimer = -1;
    private int m_StatusMask;

    /// <summary>How many statuses keep it pale.</summary>
    private int m_Paling;

    /// <summary>From 0 to 1.</summary>
    private float m_Pallor;

    /// <summary>A short flash for a hit, unless the last one was a moment ago.</summary>
    public static void HitEffect(SceneObject obj) => Flash(obj, ShaderHighlightColor.HitRed, HIT_FLASH_DURATION);

    /// <summary>The same, with a white contour, on those who stagger from it. Their faces and colours stay as they are.</summary>
    public static void StaggerEffect(SceneObject obj) => Flash(obj, ShaderHighlightColor.HitWhite, STAGGER_FLASH_DURATION);

    /// <summary>Replaces the current selection or targeting highlight.</summary>
    public static void Highlight(SceneObject obj, ShaderHighlightColor color) => On(obj).Select(color);

    /// <summary>Only the most recently started status is shown.</summary>
    public static void StartStatusHighlight(SceneObject obj, ShaderHighlightColor color) => On(obj).StartStatus(color);

    /// <summary>Falls back to another active status, if any.</summary>
    public static void StopStatusHighlight(SceneObject obj, ShaderHighlightColor color) => On(obj).StopStatus(color);

    /// <summary>Takes the colours of a building until <see cref="EndPallor"/> was called as often.</summary>
    public static void StartPallor(SceneObject obj) => On(obj).m_Paling++;

    public static void EndPallor(SceneObject obj) => On(obj).m_Paling--;

    /// <summary>Lights the model with its own muzzle flash.</summary>
    public static void FlashEffect(SceneObject obj, FlashColor flashColor)
    {
        ShaderAnimationBehaviour effects = On(obj);
        effects.m_VertColor = LightingManager2.GetFlashColor(flashColor);
        effects.m_VertTimer = VERT_FLASH_DURATION;
    }

    /// <summary>Dims a model until <see cref="Power"/> is called.</summary>
    /// <param name="pulseAmount">A negative value leaves the pulse of its lights unchanged.</param>
    public static void UnPower(SceneObject obj, Color tint, Color colorOverride, bool overrideAlpha, float pulseAmount)
    {
        ShaderAnimationBehaviour effects = On(obj);
        effects.m_Powered ??= [.. effects.m_Materials.Select(static m => (m.GetColor(s_Color), m.GetColor(s_GlowColor), m.GetFloat(s_GlowPulse)))];
        for (int i = 0; i < effects.m_Materials.Length; i++)
        {
            (Color main, Color glow, _) = effects.m_Powered[i];
            Material material = effects.m_Materials[i];
            material.SetColor(s_Color, new Color(tint.R * main.R, tint.G * main.G, tint.B * main.B, main.A));
            material.SetColor(s_GlowColor, overrideAlpha ? colorOverride : colorOverride.WithAlpha(glow.A));
            if (pulseAmount > -Util.EPSILON)
                material.SetFloat(s_GlowPulse, pulseAmount);
        }
    }

    public static void Power(SceneObject obj)
    {
        ShaderAnimationBehaviour effects = On(obj);
        for (int i = 0; i < effects.m_Powered?.Length; i++)
        {
            (Color main, Color glow, float pulse) = effects.m_Powered[i];
            effects.m_Materials[i].SetColor(s_Color, main);
            effects.m_Materials[i].SetColor(s_GlowColor, glow);
            effects.m_Materials[i].SetFloat(s_GlowPulse, pulse);
        }

        effects.m_Powered = null;
    }

    public void AddStatus(ShaderHighlightColor color) => m_StatusMask |= BitOf(color);

    public void RemoveStatus(ShaderHighlightColor color) => m_StatusMask &= ~BitOf(color);

    public bool HasStatus(ShaderHighlightColor color) => (m_StatusMask & BitOf(color)) != 0;

    public bool HasAnyStatus() => m_StatusMask != 0;

    protected override void WhenCreated()
    {
        if (Object.GetBelow<Animator>(inactive: true) == null)
            return;

        // Also of a model that a scaffold or rubble replaces for now.
        m_Materials =
        [
            .. Object.GetAllBelow<MeshRenderer>(inactive: true).SelectMany(static r => r.Materials),
            .. Object.GetAllBelow<SkinnedRenderer>(inactive: true).SelectMany(static r => r.Materials),
        ];
    }

    protected override void EachFrame()
    {
        UpdateFlash();
        bool isPale = UpdatePallor();
        Vector4 inner = Color.Black, outer = Color.Black;
        bool animates = Add(m_HitHighlight, ref inner, ref outer);
        foreach (HighlightAnimation highlight in m_SelectionHighlight)
            animates |= Add(highlight, ref inner, ref outer);
        foreach (HighlightAnimation highlight in m_StatusHighlight)
            animates |= Add(highlight, ref inner, ref outer);
        if (!animates)
        {
            Enabled = isPale || m_VertTimer >= 0;
            return;
        }

        foreach (Material material in m_Materials)
        {
            material.SetVector(s_HitInner, inner);
            material.SetVector(s_HitOutter, outer);
            SetFade(material);
        }
    }

    /// <summary>Also wakes it: it disables itself while nothing changes, because few models are being hit at a time.</summary>
    private static ShaderAnimationBehaviour On(SceneObject obj)
    {
        ShaderAnimationBehaviour effects = obj.Get<ShaderAnimationBehaviour>() ?? obj.Add<ShaderAnimationBehaviour>();
        effects.Enabled = true;
        return effects;
    }

    private static void Flash(SceneObject obj, ShaderHighlightColor color, float seconds)
    {
        ShaderAnimationBehaviour effects = On(obj);

        // Who staggers from a hit replaces the flash that it began in the same frame.
        if (Time.Now > effects.m_LastFlash && Time.Now < effects.m_LastFlash + SECONDS_BETWEEN_FLASHES)
            return;
        effects.m_LastFlash = Time.Now;
        effects.m_HitHighlight = new HighlightAnimation(color, HighlightAnimation.DisplayState.FadeOut, seconds);
    }

    private static bool Add(HighlightAnimation? highlight, ref Vector4 inner, ref Vector4 outer)
    {
        if (highlight is not { IsAnimating: true })
            return false;
        highlight.Update(ref inner, ref outer);
        return true;
    }

    private static int BitOf(ShaderHighlightColor color) => 1 << ((int)color & 31);

    private void UpdateFlash()
    {
        if (m_VertTimer < 0)
            return;
        float share = Maths.Clamp01(m_VertTimer / VERT_FLASH_DURATION);
        foreach (Material material in m_Materials)
            material.SetColor(s_VertColor, m_VertColor.WithAlpha(m_VertColor.A * share));
        m_VertTimer = share == 0 ? -1 : MathF.Max(m_VertTimer - Time.Step, 0);
    }

    /// <returns>False if it has all its colours.</returns>
    private bool UpdatePallor()
    {
        if (m_Paling == 0 && m_Pallor == 0)
            return false;
        float step = Time.Step / STATUS_FADE;
        m_Pallor = Maths.Clamp01(m_Pallor + (m_Paling > 0 ? step : -step));
        foreach (Material material in m_Materials)
            SetFade(material);
        return true;
    }

    /// <summary>Highlights show fully. Its second value is the pallor, as each copy of a model has room for few values of its own.</summary>
    private void SetFade(Material material) => material.SetVector(s_HitFade, new Vector4(1, m_Pallor, 0, 0));

    private void Select(ShaderHighlightColor color)
    {
        foreach (HighlightAnimation shown in m_SelectionHighlight.Where(static highlight => highlight.IsAnimating))
            shown.SetState(HighlightAnimation.DisplayState.FadeOut);
        if (m_SelectionHighlight.FindLast(static highlight => !highlight.IsAnimating) is { } free)
            free.Initialize(color, HighlightAnimation.DisplayState.FadeIn, AT_ONCE);
        else
            m_SelectionHighlight.Add(new HighlightAnimation(color, HighlightAnimation.DisplayState.FadeIn, AT_ONCE));
    }

    private void StartStatus(ShaderHighlightColor color)
    {
        AddStatus(color);
        foreach (HighlightAnimation status in m_StatusHighlight)
        {
            if (status.Color == color)
                status.SetState(HighlightAnimation.DisplayState.FadeIn);
            else if (status.IsAnimating)
                status.SetState(HighlightAnimation.DisplayState.FadeOut);
        }

        if (!m_StatusHighlight.Exists(status => status.Color == color))
            m_StatusHighlight.Add(new HighlightAnimation(color, HighlightAnimation.DisplayState.FadeIn, STATUS_FADE));
    }

    private void StopStatus(ShaderHighlightColor color)
    {
        RemoveStatus(color);
        if (m_StatusHighlight.Find(status => status.Color == color) is not { IsAnimating: true } ended)
            return;
        ended.SetState(HighlightAnimation.DisplayState.FadeOut);
        m_StatusHighlight.Find(status => HasStatus(status.Color))?.SetState(HighlightAnimation.DisplayState.FadeIn);
    }
}
