/*
 * Runs a per-frame routine that writes each curve's value into the material property of the same
 * index. PlayAnim starts the routine, either called directly or from WhenEnabled, and WhenDisabled
 * stops it through the stored handle.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Animates material properties along curves.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class AnimateShaderParameter : Behaviour
{
    /// <summary>One for each curve.</summary>
    public string[] m_PropertyName = [];
    /// <summary>
    /// Matched to m_PropertyName by index, so it needs at least as many entries. The horizontal
    /// axis runs from 0 to 1 over the duration.
    /// </summary>
    public Curve[] m_ValueCurves = [];

    /// <summary>Seconds, above 0.</summary>
    public float m_AnimationDuration = 1;

    /// <summary>If null, an image on the same object is used.</summary>
    public Renderer? m_Renderer;
    public bool m_Loop;

    /// <summary>Affects everything that uses the material.</summary>
    public bool m_IsSharedMaterial;
    public bool m_UseUnscaledTime;
    /// <summary>
    /// Applies at each enabling, not just the first.
    /// </summary>
    public bool m_PlayOnAwake = true;

    private RoutineHandle? m_Routine;
    private Image? m_Image;

    public void PlayAnim() => m_Routine = Run(Animate());

    protected override void WhenCreated() => m_Image = Get<Image>();

    protected override void WhenEnabled()
    {
        if (m_PlayOnAwake)
            PlayAnim();
    }

    protected override void WhenDisabled() => m_Routine?.Stop();

    private IEnumerator Animate()
    {
        for (float elapsed = 0; m_Loop || elapsed < m_AnimationDuration; elapsed += m_UseUnscaledTime ? TimeScaleManager.GetRealDeltaTime() : Time.Step)
        {
            // Reached only when looping. The time past the end is dropped: with a duration of 1,
            // an elapsed 1.02 restarts at 0.
            if (elapsed >= m_AnimationDuration)
                elapsed = 0;
            if (Target() is { } material)
            {
                for (int i = 0; i < m_PropertyName.Length; i++)
                    material.SetFloat(m_PropertyName[i], m_ValueCurves[i].Evaluate(elapsed / m_AnimationDuration));
            }

            yield return Wait.FrameEnd;
        }
    }

    private Material? Target()
    {
        // An existing renderer wins over the image. This is looked up each frame, so changes to
        // the fields take effect while playing.
        if (m_Renderer.Exists())
            return m_IsSharedMaterial ? m_Renderer.SharedMaterial : m_Renderer.Material;
        return m_IsSharedMaterial ? m_Image?.SharedMaterial : m_Image?.Material;
    }
}
