namespace Ironvale.Game;

/// <summary>The marker that shows a dragged squad's footprint. It hides itself in the first frame without an update.</summary>
public sealed class DeployScale : Behaviour
{
    private static readonly int s_Scale = Shader.Property("_Scale");

    [Authored] private float m_RadiusScale = 1;
    private int m_CurrentScale = -1;
    private bool m_Updating;

    /// <param name="size">In tiles.</param>
    public void UpdateScale(int size)
    {
        m_Updating = true;
        if (size == m_CurrentScale)
            return;
        m_CurrentScale = size;
        Object.Active = true;
        Transform.LocalScale = new Vector3(m_RadiusScale * size);
        Object.GetBelow<ParticleRenderer>()?.Material?.SetFloat(s_Scale, m_RadiusScale * size);
        ParticleSystem? particles = Object.GetBelow<ParticleSystem>();
        particles?.StopAndClear();
        particles?.Play();
    }

    protected override void AfterFrame()
    {
        if (!m_Updating)
        {
            m_CurrentScale = -1;
            Object.Active = false;
        }

        m_Updating = false;
    }
}
