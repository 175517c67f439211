/*
 * Copies render settings into the fields of a component and puts them back later. The static Store
 * methods walk a tree and fill the component beside each renderer they handle, adding it where it
 * is absent; the Setup methods apply the fields to their own object. Enabling the component
 * restores only the lightmap, so shaders, vertex colours and colliders wait for their own calls.
 * SetupVertexColors and SetupMeshColliders both go through GetOwnMesh, so that they work on the
 * same private mesh.
 */
namespace Ironvale.Game.Core;

/// <summary>Keeps a renderer's lightmap, shaders and vertex colours with its object, so that they survive preparing and loading a level.</summary>
public sealed class RendererInfoStorage : Behaviour
{
    public string?[] m_ShaderNames = [];
    /// <summary>
    /// A negative index makes SetupLightmapInfo leave the renderer as it is.
    /// </summary>
    public int m_LightmapIndex = -1;
    public Vector4 m_LightmapScaleOffset = new(1, 1, 0, 0);
    public Color[] m_VertexColors = [];

    private Mesh? m_Copy;

    public static void StoreLightmapInfo<T>(Transform root)
        where T : Renderer
    {
        foreach (T renderer in root.Object.GetAllBelow<T>())
        {
            RendererInfoStorage storage = GetOrAdd(renderer);
            storage.m_LightmapIndex = renderer.LightmapIndex;
            storage.m_LightmapScaleOffset = renderer.LightmapScaleOffset;
        }
    }

    public static void StoreShaderInfo<T>(Transform root)
        where T : Renderer
    {
        foreach (T renderer in root.Object.GetAllBelow<T>())
        {
            // An empty slot is stored as null, so that the names stay in line with the material
            // slots.
            string?[] names = GetOrAdd(renderer).m_ShaderNames = [.. renderer.SharedMaterials.Select(static material => material?.Shader.Name)];
            if (names.Contains(null))
                Log.Error($"RendererInfoStorage.StoreShaderInfo: {renderer.Object.Path} has an empty material");
        }
    }

    public static void StoreVertexColorInfo<T>(Transform root)
        where T : Renderer
    {
        foreach (T renderer in root.Object.GetAllBelow<T>())
        {
            if (renderer.Get<MeshFilter>()?.Shared is { } mesh)
                GetOrAdd(renderer).m_VertexColors = [.. mesh.Colors];
        }
    }

    public void SetupLightmapInfo()
    {
        if (m_LightmapIndex >= 0 && Get<Renderer>() is { } renderer)
        {
            renderer.LightmapIndex = m_LightmapIndex;
            renderer.LightmapScaleOffset = m_LightmapScaleOffset;
            renderer.IsStatic = true;
        }
    }

    public void SetupShaders()
    {
        // Names are matched to materials by position, so a different count, as when no names were
        // stored for a renderer with materials, changes nothing.
        if (Get<Renderer>() is not { } renderer || renderer.SharedMaterials.Length != m_ShaderNames.Length)
            return;
        foreach ((Material material, string? name) in renderer.Materials.Zip(m_ShaderNames))
        {
            // A slot without a name, or whose shader is not found, keeps its present shader.
            if (name != null && Shader.Find(name) is { } shader)
                material.Shader = shader;
        }
    }

    public void SetupVertexColors()
    {
        if (GetOwnMesh() is not { } mesh)
            return;
        mesh.Colors = m_VertexColors;
        mesh.Upload();
    }

    public void SetupMeshColliders()
    {
        if (Get<MeshCollider>() is { } collider && GetOwnMesh() is { } mesh)
            collider.Mesh = mesh;
    }

    protected override void WhenEnabled() => SetupLightmapInfo();

    protected override void WhenDestroyed() => World.DestroyNow(m_Copy);

    private static RendererInfoStorage GetOrAdd(Renderer renderer)
    {
        if (renderer.Get<RendererInfoStorage>() is { } storage)
            return storage;
        Log.Info($"RendererInfoStorage.StoreLightmapInfo: Added a RendererInfoStorage component to {renderer.Object.Path}.");
        return renderer.Object.Add<RendererInfoStorage>();
    }

    /// <summary>A filter's own mesh starts empty, so the shared one is copied first.</summary>
    private Mesh? GetOwnMesh()
    {
        MeshFilter? filter = Get<MeshFilter>();
        // A filter that already shows a mesh other than the shared one is not given another copy.
        if (filter?.Shared is { } shared && filter.ActiveMesh == shared)
        {
            var skeleton = new MeshCombiner.MeshSkeleton();
            skeleton.Vertices.AddRange(shared.Vertices.Select((_, i) => MeshVertex.Read(shared, i)));
            // One triangle list is passed for each sub-mesh; without them GetMesh would fall back
            // on the skeleton's Triangles, which are empty here.
            filter.Own = m_Copy = skeleton.GetMesh(shared.Name, [.. Enumerable.Range(0, shared.SubMeshes).Select(i => shared.Triangles(i).ToArray())]);
        }

        return filter?.ActiveMesh;
    }
}
