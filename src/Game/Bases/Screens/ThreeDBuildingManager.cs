using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Renders one building model at a time for the UI, far from the world, with its own orbiting camera.</summary>
public sealed class ThreeDBuildingManager : Behaviour
{
    public const int INVALID_ID = 0;

    private const float CAMERA_DIST = 75, FOV = 20, MODEL_SIZE = 12, ORBIT = 18, DEGREES_PER_SECOND = 10;
    /// <summary>The texture is this many times as fine as the screen, which smooths the model's edges.</summary>
    private const int SUPERSAMPLING = 2;

    private const string LAYER = "UIBuilding";

    private static readonly Vector3 s_Place = new(-1000, -1000, -1000);
    private static ThreeDBuildingManager? s_Singleton;

    private RenderTexture? m_RenderTexture;
    private Camera? m_Camera;
    private BundleAssetHandle<Template>? m_BuildingBundle;
    private RawImage? m_ScreenRect;
    private SceneObject? m_Building;
    private Template? m_ConstructionPrefab;
    private Vector3 m_CameraPosition = Vector3.One;
    private Vector3 m_CameraForward = Vector3.UnitZ;
    private Vector3 m_CameraLookAt;
    private int m_CurrentID = INVALID_ID;

    public static ThreeDBuildingManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public bool HasBuilding() => m_Building.Exists();

    /// <returns>The id to pass to <see cref="RemoveBuilding"/>.</returns>
    public int RequestBuilding(BuildingData row, RawImage image, bool underConstruction)
    {
        RemoveBuilding(m_CurrentID);
        m_CurrentID++;
        m_BuildingBundle = BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Model, row);
        m_ConstructionPrefab = underConstruction ? PlayerBasePrefabLoader.Instance?.GetConstructionSitePrefab(row) : null;
        m_ScreenRect = image;
        FitTexture();
        m_Camera!.Enabled = true;
        m_CameraForward = TopDownCameraManager.GetCamera()?.Transform.Forward ?? new Vector3(0, -.766f, .643f);
        return m_CurrentID;
    }

    /// <summary>Does nothing if another model has replaced it.</summary>
    public void RemoveBuilding(int id)
    {
        if (id != m_CurrentID || id == INVALID_ID)
            return;
        m_Camera!.Enabled = false;
        World.Destroy(m_Building);
        m_Building = null;
        m_BuildingBundle?.Unload();
        m_BuildingBundle = null;
        m_ConstructionPrefab = null;
        m_ScreenRect?.SourceTexture = null;
        m_ScreenRect = null;
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        SceneObject eye = World.Create("BuildingCamera", Transform);
        eye.Transform.Position = s_Place;
        m_Camera = eye.Add<Camera>();
        m_Camera.Background = new Color(0, 0, 0, 0);
        m_Camera.Fov = FOV;
        m_Camera.Depth = 10;
        m_Camera.Mask = Layers.Mask(LAYER);
        m_Camera.Enabled = false;
    }

    protected override void EachFrame()
    {
        if (!m_Building.Exists() && m_BuildingBundle?.GetAsset() is { } model)
            Build(model);
        if (!m_ScreenRect.Exists() || !m_Camera!.Enabled)
            return;
        FitTexture();
        Vector3 orbit = Vector3.Transform(Vector3.UnitY * ORBIT, Maths.AngleAxis((float)Time.Now * DEGREES_PER_SECOND, m_CameraForward));
        m_Camera.Transform.Position = m_CameraPosition + orbit;
        m_Camera.Transform.LookAt(m_CameraLookAt);
    }

    protected override void WhenDestroyed()
    {
        World.DestroyNow(m_RenderTexture);
    }

    private void Build(Template model)
    {
        m_Building = World.Copy(model, s_Place, Quaternion.Identity, Transform);
        if (m_ConstructionPrefab != null)
            World.Copy(m_ConstructionPrefab, m_Building.Transform).GetBelow<Animator>()?.Set("SkipIntro");
        foreach (Transform part in Everything(m_Building.Transform))
            part.Object.Layer = Layers.Index(LAYER);
        Frame(m_Building);
    }

    /// <summary>Positions the camera so that models of all sizes fill the view equally.</summary>
    private void Frame(SceneObject building)
    {
        if (building.GetAllBelow<Renderer>() is not [var first, ..] renderers)
            return;
        Bounds bounds = renderers.Skip(1).Aggregate(first.Bounds, static (all, next) => all.With(next.Bounds));
        Vector3 extents = bounds.Size / 2, level = Vector3.Normalize(m_CameraForward with { Y = 0 });
        float side = (extents.X + extents.Z) / 2;
        Vector3 top = s_Place + (extents.Y * Vector3.UnitY) + (side * level), bottom = s_Place - (side * level);
        m_CameraLookAt = (top + bottom) / 2;
        building.Transform.LocalScale = new Vector3(MODEL_SIZE / (1.5f * Vector3.Distance(m_CameraLookAt, top)));
        m_CameraPosition = m_CameraLookAt - (CAMERA_DIST * m_CameraForward);
    }

    /// <summary>All models share one render texture, sized by the image that displays it.</summary>
    private void FitTexture()
    {
        Vector2 size = m_ScreenRect!.Rect.ScreenRect.Size * SUPERSAMPLING;
        int width = Math.Max(1, (int)size.X), height = Math.Max(1, (int)size.Y);
        if (m_RenderTexture == null)
            m_Camera!.Target = m_RenderTexture = new RenderTexture(width, height, name: "RT_3DBuilding");
        else if (m_RenderTexture.Width != width || m_RenderTexture.Height != height)
            m_RenderTexture.Resize(width, height);
        m_ScreenRect.SourceTexture = m_RenderTexture;
    }

    private static IEnumerable<Transform> Everything(Transform root) => root.Children.SelectMany(Everything).Prepend(root);
}
