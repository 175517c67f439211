/*
 * Moves a rectangle to a destination along one of several path shapes. Initialization records the
 * start, draws the random arc and spread once per playback and settles the duration. Each step
 * reads the current end points again, asks GetPlace for the position, may turn the target along
 * the path, and adds a temporary offset. Paths are computed in x and y, while the target keeps its
 * own z.
 */
namespace Ironvale.Game;

/// <summary>Moves its target from one transform to another, even if they move meanwhile.</summary>
public sealed class UITranslateToAnimationHandler : UICustomAnimationHandler<UITranslateToAnimation, RectTransform>
{
    /// <summary>The part of the way that shows its direction.</summary>
    private const float STEP = .02f;

    private Vector3 m_OriginPosition;
    private float m_ArcHeight;
    private float m_ArcApexPosition;

    /// <summary>The farthest offset from the path, as a fraction of its length.</summary>
    private Vector2 m_Spread;

    [Authored] public RectTransform? AnimateTo { get; private set; }

    /// <summary>If null, starts at the target's current position.</summary>
    [Authored] public RectTransform? AnimateFrom { get; private set; }

    public void SetAnimateTo(RectTransform? animateTo)
    {
        // Ending first matters: OnAnimationEnd puts the target at the destination, which must
        // still be the old one.
        EndAnimation(true);
        AnimateTo = animateTo;
    }

    public void SetAnimateFrom(RectTransform? animateFrom)
    {
        EndAnimation(true);
        AnimateFrom = animateFrom;
    }

    public RectTransform? GetAnimateTo() => AnimateTo;

    public RectTransform? GetAnimateFrom() => AnimateFrom;

    public Vector2 GetAnimateFromPosition() => Flat(AnimateFrom.Exists() ? AnimateFrom.Position : m_OriginPosition);

    /// <summary>
    /// Without a destination this gives (1, 1), so check AnimateTo to tell that from a real
    /// position.
    /// </summary>
    public Vector2 GetAnimateToPosition() => AnimateTo.Exists() ? Flat(AnimateTo.Position) : Vector2.One;

    /// <summary>
    /// During playback a looping handler reports the length of one pass here, where the base method
    /// would report infinity.
    /// </summary>
    public override float GetContentDuration() => IsPlaying() ? ContentDuration : base.GetContentDuration();

    protected override void InitializeCustomAnimation(UITranslateToAnimation animation, RectTransform target)
    {
        if (!AnimateTo.Exists())
        {
            EndAnimation(true);
            Log.Error($"{Name}UITranslateToAnimationHandler.Initialize: Nothing to animate to.");
            return;
        }

        // Must be set before the duration is computed, because GetAnimateFromPosition falls back
        // on it when AnimateFrom is missing.
        m_OriginPosition = target.Position;
        m_ArcHeight = Draw(animation.MinArcHeight, animation.MaxArcHeight);
        m_ArcApexPosition = Draw(animation.MinArcApexPosition, animation.MaxArcApexPosition);
        m_Spread = new Vector2(Draw(-animation.Spread, animation.Spread), Draw(-animation.Spread, animation.Spread));
        // A duration above -0.5 is used as it is, including 0. Anything lower, such as -1, derives
        // it from the speed: a distance of 600 at speed 300 takes 2 seconds.
        ContentDuration = animation.ContentDuration > -.5f
            ? animation.ContentDuration
            : Vector2.Distance(GetAnimateFromPosition(), GetAnimateToPosition()) / animation.Speed;
    }

    protected override void AnimateValues(UITranslateToAnimation animation, RectTransform target, float delta)
    {
        if (!AnimateTo.Exists())
            return;
        float way = animation.MovementCurve.Evaluate(delta);
        Vector2 from = GetAnimateFromPosition(), to = GetAnimateToPosition(), place = GetPlace(animation, AnimateTo, from, to, way);
        if (animation.FacesWay)
        {
            // Caps the first sample at 0.98 so that the second does not pass 1. At the end of the
            // path the direction is thus taken from 0.98 to 1.
            float last = MathF.Min(way, 1 - STEP);
            Face(target, GetPlace(animation, AnimateTo, from, to, last + STEP) - GetPlace(animation, AnimateTo, from, to, last));
        }

        // Out within the first quarter of the time, then back to the way.
        float burst = MathF.Sin(MathF.PI * MathF.Sqrt(Maths.Clamp01(delta)));
        // The spread grows with the distance: 0.1 over a distance of 500 shifts by at most 50 per
        // axis. The burst peaks at a delta of 0.25, where the root is 0.5, and is 0 at both ends,
        // so neither end point is displaced.
        Put(target, place + (m_Spread * (Vector2.Distance(from, to) * burst)));
    }

    protected override void OnAnimationEnd(bool interrupted)
    {
        // The flag is not consulted, so an interrupted animation also jumps to the destination.
        if (Target.Exists() && AnimateTo.Exists())
            Put(Target, GetAnimateToPosition());
    }

    /// <summary>
    /// The first setting that applies wins, in the order Aside, Dip, Rise, IsPlumb; the arc is the
    /// fallback. Aside is a distance along the destination's own x axis, converted to world space.
    /// </summary>
    private Vector2 GetPlace(UITranslateToAnimation animation, RectTransform end, Vector2 from, Vector2 to, float way) =>
        animation.Aside > 0 ? Core.Util.Bend(from, Flat(end.ToWorld(Vector3.UnitX * animation.Aside)), to, way)
        : animation.Dip > 0 ? Core.Util.Lerp2DDipping(from, to, animation.Dip, way)
        : animation.Rise > 0 ? Core.Util.Lerp2DRising(from, to, animation.Rise, way)
        : animation.IsPlumb ? Core.Util.Lerp2DPlumb(from, to, m_ArcApexPosition, way)
        : Core.Util.Lerp2DArc4(from, to, m_ArcHeight, m_ArcApexPosition, way);

    private static void Face(RectTransform target, Vector2 direction)
    {
        // A zero direction has no angle, so the rotation stays. Otherwise the target's up axis
        // points along the path: (0, 1) gives 0 degrees and (1, 0) gives -90.
        if (direction != Vector2.Zero)
            target.LocalRotation = Maths.AngleAxis(MathF.Atan2(-direction.X, direction.Y) * 180 / MathF.PI, Vector3.UnitZ);
    }

    /// <summary>
    /// An empty, reversed or tiny range yields min without drawing a random number.
    /// </summary>
    private static float Draw(float min, float max) => min < max - Core.Util.EPSILON ? Rng.Shared.Float(min, max) : min;

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static void Put(RectTransform target, Vector2 place) => target.Position = new Vector3(place, target.Position.Z);
}
