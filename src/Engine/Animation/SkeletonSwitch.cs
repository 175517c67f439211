namespace Ironvale.Engine;

/// <summary>An object, or the renderers below it, that clips show and hide. Other code may toggle it while no clip does.</summary>
internal sealed class SkeletonSwitch(Transform transform, bool renderersOnly)
{
    private readonly bool m_Rest = renderersOnly || transform.Object.Active;
    private readonly Renderer[] m_Renderers =
        renderersOnly ? [.. transform.Object.GetAllBelow<Renderer>(inactive: true).Where(static renderer => renderer.Enabled)] : [];

    private bool m_Shown = renderersOnly || transform.Object.Active;

    public Transform Transform => transform;

    public bool RenderersOnly => renderersOnly;

    public bool Wanted { get; set; }

    public void Reset() => Wanted = m_Rest;

    public void Apply()
    {
        if (Wanted == m_Shown)
            return;

        m_Shown = Wanted;
        if (!renderersOnly)
            transform.Object.Active = Wanted;
        foreach (Renderer renderer in m_Renderers)
            renderer.Enabled = Wanted;
    }
}
