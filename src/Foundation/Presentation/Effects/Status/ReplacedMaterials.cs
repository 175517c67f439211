namespace Ironvale.Game;

/// <summary>Keeps a model's own materials while statuses draw it with theirs. Several may do so at once; the newest is shown.</summary>
internal sealed class ReplacedMaterials : Behaviour
{
    /// <summary>Draws transparent replacements over effects on the ground, such as the fog that hides the unit.</summary>
    private const int SORTING_ORDER = 5;

    /// <summary>As a fraction of the distance to the camera: 1.5 pixels of 720.</summary>
    private const float RIM_WIDTH = .00085f;

    private static readonly int s_Aside = Shader.Property("_Aside");

    private readonly List<(Material Replacement, Material? Rim)> m_Looks = [];
    private Material[] m_Own = [];

    private SkinnedRenderer? Body => Object.GetBelow<SkinnedRenderer>();

    /// <param name="model">The unit.</param>
    /// <param name="replacement">Takes the place of all of its materials.</param>
    /// <param name="rim">Draws the model's silhouette towards each corner.</param>
    public static void Add(SceneObject model, Material replacement, Material? rim) =>
        (model.Get<ReplacedMaterials>() ?? model.Add<ReplacedMaterials>()).Add(replacement, rim);

    public static void Remove(SceneObject model, Material replacement) => model.Get<ReplacedMaterials>()?.Remove(replacement);

    private void Add(Material replacement, Material? rim)
    {
        if (m_Looks.Count == 0)
            m_Own = Body?.Materials ?? [];
        m_Looks.Add((replacement, rim));
        ShowNewest();
    }

    /// <summary>An outline that was shown when the first status began may be gone.</summary>
    private void Remove(Material replacement)
    {
        m_Looks.RemoveAt(m_Looks.FindIndex(look => look.Replacement == replacement));
        if (m_Looks.Count > 0)
            ShowNewest();
        else
            Show(Array.FindAll(m_Own, static material => material.Exists()), sortingOrder: 0);
    }

    private void ShowNewest()
    {
        (Material replacement, Material? rim) = m_Looks[^1];
        Material[] body = Array.ConvertAll(m_Own, _ => replacement.Copy());
        Show(rim.Exists() ? [.. body, .. DrawAround(rim)] : body, SORTING_ORDER);
    }

    private static IEnumerable<Material> DrawAround(Material rim)
    {
        foreach (Vector2 corner in (Vector2[])[new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)])
        {
            Material side = rim.Copy();
            side.SetVector(s_Aside, new Vector4(corner * RIM_WIDTH, 0, 0));
            yield return side;
        }
    }

    private void Show(Material[] materials, int sortingOrder)
    {
        if (Body is not { } body)
            return;
        body.Materials = materials;
        body.SortingOrder = sortingOrder;
    }
}
