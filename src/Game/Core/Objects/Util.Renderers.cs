namespace Ironvale.Game.Core;

/// <summary>Everything that is drawn on an object and below it. A missing object has nothing.</summary>
public static partial class Util
{
    private static readonly int s_Color = Shader.Property("_Color");

    /// <summary>Shows or hides whatever there is, inactive objects included.</summary>
    public static void SetVisible(SceneObject? obj, bool visible)
    {
        foreach (Renderer renderer in obj.Exists() ? obj.GetAllBelow<Renderer>(inactive: true) : [])
            renderer.Enabled = visible;
    }

    /// <summary>Of active objects: plain models first, then those with joints.</summary>
    public static List<Renderer> GetMeshRenderers(SceneObject? obj, bool unskinned, bool skinned)
    {
        var renderers = new List<Renderer>();
        if (!obj.Exists())
            return renderers;
        if (unskinned)
            renderers.AddRange(obj.GetAllBelow<MeshRenderer>());
        if (skinned)
            renderers.AddRange(obj.GetAllBelow<SkinnedRenderer>());
        return renderers;
    }

    /// <summary>Their own materials, which nobody shares.</summary>
    public static Material[] GetMaterials(SceneObject? obj, bool unskinned, bool skinned) =>
        [.. GetMeshRenderers(obj, unskinned, skinned).SelectMany(static renderer => renderer.Materials)];

    public static void ColorRenderer(SceneObject? obj, Color color)
    {
        foreach (Material material in GetMaterials(obj, unskinned: true, skinned: false))
            material.SetColor(s_Color, color);
    }

    /// <summary>
    /// Gives an object the behaviours of a template object. One that it has already takes over the template's values.
    /// </summary>
    public static void DuplicateBehaviours(SceneObject copyTo, SceneObject copyFrom)
    {
        foreach (Behaviour behaviour in copyFrom.GetAll<Behaviour>())
            copyTo.TakeOver(behaviour);
    }
}
