namespace Ironvale.Game;

/// <summary>Keeps a model's own materials while statuses draw it with theirs. Several may do so at once; the newest is shown.</summary>
internal sealed class ReplacedMaterials : Behaviour
{
    private readonly List<Material> m_Replacements = [];
    private Material[] m_Own = [];

    private SkinnedRenderer? Body => Object.GetBelow<SkinnedRenderer>();

    public static void Add(SceneObject model, Material replacement) =>
        (model.Get<ReplacedMaterials>() ?? model.Add<ReplacedMaterials>()).Add(replacement);

    public static void Remove(SceneObject model, Material replacement) => model.Get<ReplacedMaterials>()?.Remove(replacement);

    private void Add(Material replacement)
    {
        if (m_Replacements.Count == 0)
            m_Own = Body?.Materials ?? [];
        m_Replacements.Add(replacement);
        Show(replacement);
    }

    /// <summary>An outline that was shown when the first status began may be gone.</summary>
    private void Remove(Material replacement)
    {
        m_Replacements.Remove(replacement);
        if (m_Replacements.Count > 0)
            Show(m_Replacements[^1]);
        else
            Body?.Materials = Array.FindAll(m_Own, static material => material.Exists());
    }

    private void Show(Material replacement) => Body?.Materials = Array.ConvertAll(m_Own, _ => replacement.Copy());
}
