using System.Collections;

namespace Ironvale.Game;

/// <summary>Drives one property of a post effect's material along a curve.</summary>
public sealed class PostFXAnimation : Behaviour
{
    public Material? m_PostFXMaterial;
    public string m_PropertyName = "_Intensity";
    public Curve m_PostFXIntensity = Curve.Linear;

    /// <summary>In frames of 1/30 s.</summary>
    public float m_AnimationLength = 100;

    public void Play() => Run(Animate());

    private IEnumerator Animate()
    {
        for (float frames = 0; frames <= m_AnimationLength;)
        {
            frames += Time.Frames;
            m_PostFXMaterial?.SetFloat(m_PropertyName, m_PostFXIntensity.Evaluate(frames / m_AnimationLength));
            yield return Wait.FrameEnd;
        }
    }
}
