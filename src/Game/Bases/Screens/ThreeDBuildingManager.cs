/*
 * Draws a building into a texture that a UI image displays. RequestBuilding drops the previous
 * model, starts loading the new one and returns an id; EachFrame builds the model as soon as its
 * bundle delivers it, then moves the camera around it. Build puts all parts on the camera's layer,
 * and Frame uses OrbitView to find the scale and the point to look at. RemoveBuilding takes the
 * id, so a view that closes late can't remove its successor's model.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Renders one building model at a time for the UI, far from the world, with its own orbiting camera.</summary>
public sealed class ThreeDBuildingManager : Behaviour
{
    public const int INVALID_ID = 0;

    /// <summary>The texture is this many times as fine as the screen, which smooths the model's edges.</summary>
    private const int SUPERSAMPLING = 2;

    private const string LAYER = "UIBuilding";

    /// <summary>
    /// The model's origin. Frame measures vertices from here, and the camera's target is an offset
    /// from it.
    /// </summary>
    private static readonly Vector3 s_Place = new(-1000, -1000, -1000);
    private static ThreeDBuildingManager? s_Singleton;

    private RenderTexture? m_RenderTexture;
    private Camera? m_Camera;
    private BundleAssetHandle<Template>? m_BuildingBundle;
    private RawImage? m_ScreenRect;
    private SceneObject? m_Building;
    private Template? m_ConstructionPrefab;
    private OrbitView m_View = new(Vector3.UnitZ);
    private Vector3 m_CameraLookAt;
    /// <summary>
    /// Grows by one with each request and is kept after a removal. If requests 1 and 2 follow each
    /// other, RemoveBuilding(1) no longer has any effect.
    /// </summary>
    private int m_CurrentID = INVALID_ID;

    /// <summary>
    /// The static reference outlives the object, so its existence is checked before it is handed
    /// out.
    /// </summary>
    public static ThreeDBuildingManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>
    /// False while the model is still loading.
    /// </summary>
    public bool HasBuilding() => m_Building.Exists();

    /// <returns>The id to pass to <see cref="RemoveBuilding"/>.</returns>
    public int RequestBuilding(BuildingData row, RawImage image, bool underConstruction)
    {
        // On the first request the id is still INVALID_ID and this does nothing.
        RemoveBuilding(m_CurrentID);
        m_CurrentID++;
        m_BuildingBundle = BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Model, row);
        m_ConstructionPrefab = underConstruction ? PlayerBasePrefabLoader.Instance?.GetConstructionSitePrefab(row) : null;
        m_ScreenRect = image;
        // Needs the image set above, and creates the texture whose proportions Frame reads later.
        FitTexture();
        m_Camera!.Enabled = true;
        // Looks at the model from the same angle as the world's camera. The fallback has a length
        // of about 1 and points some 50 degrees downwards.
        m_View = new OrbitView(TopDownCameraManager.GetCamera()?.Transform.Forward ?? new Vector3(0, -.766f, .643f));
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
        // Without a bundle EachFrame can't build the removed model again.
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
        // Fully transparent, so that only the model shows in the image.
        m_Camera.Background = new Color(0, 0, 0, 0);
        m_Camera.Fov = OrbitView.FOV;
        m_Camera.Depth = 10;
        m_Camera.Mask = Layers.Mask(LAYER);
        m_Camera.Enabled = false;
    }

    protected override void EachFrame()
    {
        // Tried each frame until the asset has arrived; after that the existing building prevents
        // a second copy.
        if (!m_Building.Exists() && m_BuildingBundle?.GetAsset() is { } model)
            Build(model);
        if (!m_ScreenRect.Exists() || !m_Camera!.Enabled)
            return;
        FitTexture();
        m_Camera.Transform.Position = m_CameraLookAt + m_View.EyeAt(Time.Now);
        m_Camera.Transform.LookAt(m_CameraLookAt);
    }

    protected override void WhenDestroyed()
    {
        World.DestroyNow(m_RenderTexture);
    }

    private void Build(Template model)
    {
        m_Building = World.Copy(model, s_Place, Quaternion.Identity, Transform);
        // Added before the layers are set and the size is measured, so that the construction site
        // is drawn and framed too.
        if (m_ConstructionPrefab != null)
            World.Copy(m_ConstructionPrefab, m_Building.Transform).GetBelow<Animator>()?.Set("SkipIntro");
        // The camera's mask goes by each object's own layer, so setting it on the root alone
        // wouldn't show the parts.
        foreach (Transform part in Everything(m_Building.Transform))
            part.Object.Layer = Layers.Index(LAYER);
        Frame(m_Building);
    }

    /// <summary>Scales the building so that it fills the image without ever being cut off.</summary>
    private void Frame(SceneObject building)
    {
        Vector3[] points = [.. building.GetAllBelow<SkinnedRenderer>().SelectMany(static part => part.Points).Select(static point => point - s_Place)];
        // Fit can't take the minimum of an empty set, so a model without skinned vertices keeps
        // its own scale.
        if (points.Length == 0)
            return;
        (Vector3 middle, float scale) = m_View.Fit(points, (float)m_RenderTexture!.Width / m_RenderTexture.Height);
        building.Transform.LocalScale = new Vector3(scale);
        // Scaling about the origin moves the middle as well: a middle 4 above it at a scale of .5
        // ends up 2 above.
        m_CameraLookAt = s_Place + (middle * scale);
    }

    /// <summary>All models share one render texture, sized by the image that displays it.</summary>
    private void FitTexture()
    {
        Vector2 size = m_ScreenRect!.Rect.ScreenRect.Size * SUPERSAMPLING;
        // An image of 300 by 200 gets a texture of 600 by 400; an image without any area still
        // gets one pixel.
        int width = Math.Max(1, (int)size.X), height = Math.Max(1, (int)size.Y);
        if (m_RenderTexture == null)
            m_Camera!.Target = m_RenderTexture = new RenderTexture(width, height, name: "RT_3DBuilding");
        else if (m_RenderTexture.Width != width || m_RenderTexture.Height != height)
            m_RenderTexture.Resize(width, height);
        m_ScreenRect.ShowView(m_RenderTexture);
    }

    /// <summary>
    /// The root itself followed by all its descendants, parents before their children.
    /// </summary>
    private static IEnumerable<Transform> Everything(Transform root) => root.Children.SelectMany(Everything).Prepend(root);
}
