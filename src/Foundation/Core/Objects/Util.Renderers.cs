namespace Ironvale.Game.Core;

/// <summary>Null-safe helpers for the renderers of an object and its descendants.</summary>
public static partial class Util
{
    private static readonly int s_Color = Shader.Property("_Color");

    /// <summary>Shows or hides all renderers, including those of inactive objects.</summary>
    public static void SetVisible(SceneObject? obj, bool visible)
    {
        foreach (Renderer renderer in obj.Exists() ? obj.GetAllBelow<Renderer>(inactive: true) : [])
            renderer.IsHidden = !visible;
    }

    /// <summary>Returns the renderers of active objects: unskinned first, then skinned.</summary>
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

    /// <summary>Returns their unshared material instances.</summary>
    public static Material[] GetMaterials(SceneObject? obj, bool unskinned, bool skinned) =>
        [.. GetMeshRenderers(obj, unskinned, skinned).SelectMany(static renderer => renderer.Materials)];

    public static void GetMaterials(List<Material> materials, SceneObject? obj, bool unskinned, bool skinned) =>
        materials.AddRange(GetMaterials(obj, unskinned, skinned));

    public static void ColorRenderer(SceneObject? obj, Color color)
    {
        foreach (Material material in GetMaterials(obj, unskinned: true, skinned: false))
            material.SetColor(s_Color, color);
    }

    /// <summary>Unlike <see cref="SetVisible"/>, it leaves inactive objects and effects alone.</summary>
    public static void SetMeshesVisible(SceneObject obj, bool visible) =>
        GetMeshRenderers(obj, unskinned: true, skinned: true).ForEach(renderer => renderer.Enabled = visible);

    /// <summary>Copies share their settings with their template, so each system gets new ones.</summary>
    public static void ColorParticles(SceneObject? obj, Color color)
    {
        foreach (ParticleSystem system in obj.Exists() ? obj.GetAllBelow<ParticleSystem>() : [])
        {
            var life = new ParticleLife();
            Fields.CopyPublic(system.Life, life);
            life.Color = new Gradient((0, color));
            system.Life = life;
        }
    }
}
