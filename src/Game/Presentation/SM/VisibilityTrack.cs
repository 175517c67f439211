/*
 * Applies m_StartState to a part of the model when the track starts and m_EndState when it ends or
 * is interrupted. Both go through SetVisibilityState, which finds the part with GetLocator and
 * calls Show on it alone or on everything below it too. If no part is found, nothing changes.
 */
namespace Ironvale.Game.SM;

/// <summary>Shows or hides a part of the model while the state lasts.</summary>
public sealed class VisibilityTrack : Track
{
    public enum VisibilityState
    {
        None,
        Visible,
        Invisible,
    }

    public VisibilityState m_StartState = VisibilityState.Invisible;
    public VisibilityState m_EndState = VisibilityState.Visible;
    public string m_JointName = "";
    public bool m_Recursive = true;

    private Transform? m_Locator;

    /// <summary>Returns the affected part; the search is repeated until it is found.</summary>
    public Transform? GetLocator()
    {
        // An empty joint name means the root itself. A part that has been destroyed since is
        // searched for again.
        if (!m_Locator.Exists())
            m_Locator = m_JointName.Length == 0 || !m_Root.Exists() ? m_Root : m_Root.FindDeep(m_JointName);

        return m_Locator;
    }

    public void SetVisibilityState(VisibilityState state)
    {
        if (state == VisibilityState.None || GetLocator() is not { } locator)
            return;

        bool isVisible = state == VisibilityState.Visible;
        if (m_Recursive)
            locator.ApplyRecursively(part => Show(part.Object, isVisible));
        else
            Show(locator.Object, isVisible);
    }

    /// <summary>
    /// With None as end state the track has no end, so the start state remains after the state is
    /// left.
    /// </summary>
    protected override bool HasEndEvent() => m_EndState != VisibilityState.None;

    protected override void OnInit() => GetLocator();

    protected override void OnStart() => SetVisibilityState(m_StartState);

    protected override void OnEnd() => SetVisibilityState(m_EndState);

    protected override void OnInterrupted() => SetVisibilityState(m_EndState);

    private static void Show(SceneObject part, bool isVisible)
    {
        foreach (Component component in part.Components)
        {
            switch (component)
            {
                // Particles that were already emitted may fade out.
                case ParticleSystem particles when isVisible:
                    // A system that is already emitting is left alone. Children are excluded
                    // because the recursion visits them itself, and without m_Recursive they must
                    // not change.
                    if (!particles.Emitting)
                        particles.Play(children: false);
                    break;
                case ParticleSystem particles:
                    particles.Stop(children: false);
                    break;
                case TrailRenderer trail:
                    // Only the emission is switched, so the trail already drawn is not cut off.
                    trail.Emitting = isVisible;
                    break;
                // Particle renderers are left enabled, or hiding would also blank the particles
                // still in the air.
                case Renderer renderer and not ParticleRenderer:
                    renderer.Enabled = isVisible;
                    break;
            }
        }
    }
}
