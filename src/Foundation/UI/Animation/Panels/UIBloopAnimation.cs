/*
 * Scales a control and fades highlight masks in step with it. BloopEvent starts the shrink, and
 * each frame then runs one phase, with shrinking before holding, growing and hovering. Shrinking
 * and growing share m_Timer, which is why a new press can reverse a growth halfway. A press stops
 * a UIZoopAnimation on the same object, and that class stops presses in turn, so the two do not
 * compete for the scale.
 */
namespace Ironvale.Game;

/// <summary>Press feedback: the control shrinks and lights up while it is held. It may also grow a little under the mouse.</summary>
public sealed class UIBloopAnimation : Behaviour, IPointerEnter, IPointerDown, IPointerUp, IPointerExit
{
    public const float BLOOP_DURATION = .1f;
    public const float BLOOP_SCALE = .9f;
    public const float BLOOP_MASK = .3f;
    public const float NOT_INTERACTABLE_BLOOP_SCALE = .995f;

    private const float HOVER_SECONDS = .09f;

    private const string MASK = "LoadableResources/Mask";

    private readonly List<Image> m_Masks = [];
    /// <summary>
    /// The scale a shrink starts from, and the one EndCurrentBloop restores.
    /// </summary>
    private Vector3 m_LocalScale = Vector3.One;
    private bool m_Hold;
    private bool m_BloopIn;
    private bool m_BloopOut;
    private float m_Timer;
    private float m_BloopScale = 1;
    private bool m_IsHovered;
    private float m_Hovering;

    /// <summary>If null, this object is used.</summary>
    [Authored] public Transform? TransformToBloop { get; private set; }

    /// <summary>If null, the button on this object is used.</summary>
    [Authored] public Button? Button { get; private set; }

    [Authored] public bool Hightlight { get; private set; } = true;
    /// <summary>The scale while the mouse is over it.</summary>
    [Authored] public float HoverScale { get; private set; } = 1;

    [Authored] public bool OverrideScale { get; private set; }
    [Authored] public float ScaleOverride { get; private set; }

    /// <summary>The image whose shape lights up; defaults to the first child's, then to this object's.</summary>
    [Authored] public Image? MaskTargetOverride { get; private set; }

    /// <summary>The parent of the highlight; defaults to this object.</summary>
    [Authored] public RectTransform? TransformOverride { get; private set; }

    /// <summary>Other objects that light up with it.</summary>
    [Authored] public SceneObject[] ExtraHighlights { get; private set; } = [];

    public static void StopBlooping(SceneObject target) => target.Get<UIBloopAnimation>()?.EndCurrentBloop();

    public void BloopEvent()
    {
        Prepare();
        float scale = OverrideScale ? ScaleOverride : BLOOP_SCALE;
        // A button that is not interactable takes precedence over ScaleOverride and barely
        // shrinks. Without a button the normal scale applies.
        BloopEvent(Button is { Interactable: false } ? NOT_INTERACTABLE_BLOOP_SCALE : scale);
    }

    public void BloopEvent(float scale)
    {
        Prepare();
        // A press that is shrinking or held is not restarted, which would capture a reduced scale
        // as the starting one.
        if (m_Hold || m_BloopIn)
            return;
        UIZoopAnimation.StopZooping(TransformToBloop!.Object);
        if (m_BloopOut)
        {
            m_BloopOut = false;
            // Mirrors the elapsed time so the scale does not jump: after 0.03 of 0.1 seconds of
            // growth, the shrink resumes at 0.07. From 1 to 0.9 both give 0.93. m_LocalScale is
            // left alone because the current scale is only an intermediate one.
            m_Timer = MathF.Max(0, BLOOP_DURATION - m_Timer);
        }
        else
        {
            m_LocalScale = TransformToBloop.LocalScale;
            m_Timer = 0;
        }

        m_BloopIn = true;
        m_BloopScale = scale;
    }

    public void EndCurrentBloop()
    {
        // While idle, m_LocalScale may not match the control's present scale, so writing it back
        // would overwrite that scale.
        if (!m_Hold && !m_BloopIn && !m_BloopOut)
            return;
        m_Hold = m_BloopIn = m_BloopOut = false;
        TransformToBloop!.LocalScale = m_LocalScale;
        Light(0);
    }

    public void PointerEnter(PointerEvent pointer) => m_IsHovered = true;

    public void PointerDown(PointerEvent pointer)
    {
        BloopEvent();
        // Set after the call, because BloopEvent returns early while m_Hold is true.
        m_Hold = true;
    }

    /// <summary>
    /// Releasing only drops the hold; EachFrame completes a running shrink and then grows the
    /// control back.
    /// </summary>
    public void PointerUp(PointerEvent pointer) => m_Hold = false;

    public void PointerExit(PointerEvent pointer) => m_Hold = m_IsHovered = false;

    protected override void WhenStarted()
    {
        if (!Hightlight)
            return;
        MaskTargetOverride ??= (Transform.ChildCount > 0 ? Transform.Child(0).Get<Image>() : null) ?? Get<Image>();
        // Added before the extras because Prepare refreshes the first mask from
        // MaskTargetOverride.
        AddMask(MaskTargetOverride, TransformOverride.Exists() ? TransformOverride : Transform);
        foreach (SceneObject extra in ExtraHighlights)
            AddMask(extra.Get<Image>(), extra.Transform);
    }

    protected override void EachFrame()
    {
        // Shrinking is tested before the hold, so even a very short click plays in full. The
        // growth flag is set when the shrink ends but waits here until the hold is released.
        if (m_BloopIn)
            Shrink();
        else if (m_Hold)
            TransformToBloop!.LocalScale = new Vector3(m_BloopScale);
        else if (m_BloopOut)
            Grow();
        else if (HoverScale != 1 && (m_IsHovered || m_Hovering > 0))
            Hover();
    }

    protected override void WhenDisabled()
    {
        EndCurrentBloop();
        // Hovering scales from 1, so that is the value to return to.
        if (m_Hovering > 0)
            TransformToBloop!.LocalScale = Vector3.One;
        m_IsHovered = false;
        m_Hovering = 0;
    }

    private void Hover()
    {
        // Moves at a steady rate, with a full change taking 0.09 seconds. Leaving halfway turns
        // back from the current value instead of jumping.
        m_Hovering = Maths.MoveTowards(m_Hovering, m_IsHovered ? 1 : 0, Time.RealStep / HOVER_SECONDS);
        Prepare();
        TransformToBloop!.LocalScale = new Vector3(Maths.Lerp(1, HoverScale, m_Hovering));
    }

    private void Prepare()
    {
        TransformToBloop ??= Transform;
        Button ??= Get<Button>();
        // Copies the sprite again so the highlight keeps the control's shape if its image has
        // changed since the start.
        if (m_Masks.Count > 0 && MaskTargetOverride.Exists())
            m_Masks[0].Sprite = MaskTargetOverride.Sprite;
    }

    private void Shrink()
    {
        float share = Advance();
        TransformToBloop!.LocalScale = Maths.Lerp(m_LocalScale, new Vector3(m_BloopScale), share);
        Light(share);
        // Tested after the scale is written, so the frame that passes the duration still shows the
        // full share of 1.
        if (m_Timer <= BLOOP_DURATION)
            return;
        m_BloopIn = false;
        m_BloopOut = true;
        m_Timer = 0;
    }

    private void Grow()
    {
        float share = Advance();
        TransformToBloop!.LocalScale = Maths.Lerp(new Vector3(m_BloopScale), Vector3.One, share);
        // Runs opposite to the shrink, so the highlight fades as the control grows.
        Light(1 - share);
        if (m_Timer <= BLOOP_DURATION)
            return;
        m_BloopOut = false;
        m_Timer = 0;
    }

    private float Advance()
    {
        m_Timer += Time.RealStep;
        return Maths.Clamp01(m_Timer / BLOOP_DURATION);
    }

    private void Light(float share)
    {
        // A share of 1 gives the full highlight alpha of 0.3, and 0 hides it.
        foreach (Image mask in m_Masks)
            mask.Color = Color.White.WithAlpha(BLOOP_MASK * share);
    }

    private void AddMask(Image? target, Transform parent)
    {
        // Without an image or the mask template no highlight is added, and the press only scales.
        if (!target.Exists() || Resources.Load<Template>(MASK) is not { } template)
            return;
        SceneObject mask = World.Copy(template, parent);
        mask.Name = "mask";
        ((RectTransform)mask.Transform).Fill();
        Image image = mask.Get<Image>()!;
        image.Sprite = target.Sprite;
        image.Kind = target.Kind;
        image.PreserveAspect = target.PreserveAspect;
        image.TouchTarget = false;
        // Starts invisible until Light raises the alpha during a press.
        image.Color = Color.White.WithAlpha(0);
        m_Masks.Add(image);
    }
}
