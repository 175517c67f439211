using Ironvale.Game.Core;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Drops a crate into the crate room, filmed by a camera that the crate's own animation moves.</summary>
public sealed class CargoDropSequence : Behaviour
{
    /// <summary>When the lid begins to strain and when it opens in the clip "crate_drop".</summary>
    private const float STRAINING_TIME = 1.28f, OPENING_TIME = 2.15f;

    private const float DEFAULT_DURATION = 3;

    /// <summary>Fraction of the remaining way to <see cref="RevealView"/> that the camera covers in 1/30 s.</summary>
    private const float GLIDE_SHARE = .12f;

    /// <summary>The crate hops as a card leaves it.</summary>
    private const float HOP_SECONDS = .3f, HOP_HEIGHT = .16f, HOP_STRETCH = .08f;

    private static readonly NameHash s_Cheer = "LevelUp";

    private SimpleTransform m_OriginalCameraOrientation = new();
    private float m_OriginalCameraFOV;
    private Color m_OriginalBackground;
    private SceneObject? m_CargoCrate;
    private BundleAssetHandle<Template>? m_CargoAssetHandle;
    private Transform? m_CameraFOV;
    private bool m_PresentationFinished;
    private float m_Timer;
    private float m_SequenceDuration;
    private bool m_Active;
    private float m_HopAge = HOP_SECONDS;
    private Action? m_OnCleanup;

    [Authored] public SceneObject? CargoCrateRoom { get; private set; }

    [Authored] public Transform? CargoCrateLocator { get; private set; }

    [Authored] public Camera? Camera { get; private set; }

    /// <summary>From here the camera shows the open crate beside the cards.</summary>
    [Authored] public Transform? RevealView { get; private set; }

    /// <summary>Light and dust, timed to the drop; activated when the crate appears.</summary>
    [Authored] public SceneObject? DropEffects { get; private set; }

    /// <summary>What the crate lands on.</summary>
    [Authored] public SceneObject? BraskStage { get; private set; }

    [Authored] public SceneObject? SkarnStage { get; private set; }

    /// <summary>People who wait beside the crate, and cheer when it opens.</summary>
    [Authored] public SceneObject[] Onlookers { get; private set; } = [];

    /// <summary>Replaces the camera's own for Skarn.</summary>
    [Authored] public Color SkarnBackground { get; private set; }

    /// <summary>The light through the gap of the lid, one for each rarity.</summary>
    [Authored] public SceneObject[] GapLights { get; private set; } = [];

    /// <summary>The light out of the open crate, one for each rarity.</summary>
    [Authored] public SceneObject[] Lights { get; private set; } = [];

    /// <summary>The best rarity inside, as far as it is known.</summary>
    public Rarity BestRarity { get; set; }

    private static ScreenManager Screens => ScreenManager.Get();

    public bool IsActive() => m_Active;

    public bool IsSequenceComplete() => m_PresentationFinished;

    /// <summary>A card leaves the crate.</summary>
    /// <param name="isLast">The crate is empty now.</param>
    public void Release(bool isLast)
    {
        m_HopAge = 0;
        if (isLast && m_CargoCrate != null)
            Core.Util.FindChildIgnoreCase(m_CargoCrate.Transform, "bn_cards01")?.Object.Active = false;
    }

    /// <summary>Open pages wait hidden until the crate is over, whether or not it was bought there.</summary>
    public void StartSequence(string cargoCoreID, Action? onCleanup, CargoPresentationType type)
    {
        m_OnCleanup = onCleanup;
        m_Active = true;
        m_PresentationFinished = false;
        m_Timer = 0;
        m_SequenceDuration = DEFAULT_DURATION;
        BestRarity = Rarity.Common;
        Screens.HidePages(true);
        TooltipScreen.Get()?.CloseAllTooltips();
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();

        m_CargoAssetHandle = type == CargoPresentationType.BuyoutGacha
            ? BraskABM.LoadBuyoutPresentationBundleAsset(cargoCoreID)
            : BraskABM.LoadCargoBundleAsset(cargoCoreID);
        Run(LongWait.For(() => m_CargoAssetHandle?.IsDone() != false, () => $"crate {cargoCoreID}"));

        TopDownCameraManager.SetActive(false, Camera!);
        ShowRoom(true);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_CARGO_DROP_START);
    }

    /// <param name="isRerolled">The crate drops again, so the sequence's end action must not run yet.</param>
    public void CleanUp(bool isRerolled)
    {
        m_Active = false;
        Camera!.Transform.SetParent(Transform);
        m_OriginalCameraOrientation.SetTransform(Camera.Transform);
        Camera.Fov = m_OriginalCameraFOV;
        m_CargoAssetHandle?.Unload();
        World.Destroy(m_CargoCrate);
        m_CargoAssetHandle = null;
        m_CargoCrate = null;
        m_CameraFOV = null;

        ShowRoom(false);
        Screens.HidePages(false);
        TopDownCameraManager.SetActive(true, Camera);

        Action? onCleanup = m_OnCleanup;
        m_OnCleanup = null;
        if (!isRerolled)
            onCleanup?.Invoke();
    }

    protected override void WhenCreated()
    {
        m_OriginalCameraOrientation = new SimpleTransform(Camera!.Transform);
        m_OriginalCameraFOV = Camera.Fov;
        m_OriginalBackground = Camera.Background;
    }

    protected override void EachFrame()
    {
        if (m_Active && m_PresentationFinished)
            ShowReveal();
        if (!m_Active || m_PresentationFinished || m_CargoAssetHandle?.IsDone() == false)
            return;
        if (m_CargoCrate == null)
            SpawnCrate();

        bool wasClosed = m_Timer <= OPENING_TIME;
        m_Timer += Time.Step;
        m_PresentationFinished = m_Timer > m_SequenceDuration;
        ShowOne(GapLights, m_Timer is > STRAINING_TIME and < OPENING_TIME);
        ShowOne(Lights, m_Timer > OPENING_TIME);
        if (Pointer.Down || AndroidBackButton.IsBackButtonPressed())
            Skip();
        if (wasClosed && (m_Timer > OPENING_TIME || m_PresentationFinished))
            Cheer();
        if (m_CameraFOV != null)
            Camera!.Fov = m_CameraFOV.LocalEuler.X;
    }

    private void Cheer()
    {
        foreach (SceneObject onlooker in Onlookers)
        {
            if (onlooker.ActiveInTree)
                onlooker.GetBelow<Animator>()?.Set(s_Cheer);
        }
    }

    private void ShowReveal()
    {
        Transform camera = Camera!.Transform;
        float share = Time.Ease(GLIDE_SHARE);
        (Vector3 position, Quaternion rotation) = (camera.Position, camera.Rotation);
        camera.SetParent(Transform);
        camera.Position = Vector3.Lerp(position, RevealView!.Position, share);
        camera.Rotation = Maths.Slerp(rotation, RevealView.Rotation, share);
        Camera.Fov = float.Lerp(Camera.Fov, m_OriginalCameraFOV, share);

        m_HopAge = MathF.Min(m_HopAge + Time.Step, HOP_SECONDS);
        float hop = MathF.Sin(m_HopAge / HOP_SECONDS * MathF.PI);
        m_CargoCrate!.Transform.Position = CargoCrateLocator!.Position + Vector3.UnitY * (hop * HOP_HEIGHT);
        m_CargoCrate.Transform.LocalScale = new Vector3(1 - hop * HOP_STRETCH, 1 + hop * HOP_STRETCH, 1 - hop * HOP_STRETCH);
    }

    /// <summary>Of these lights, the one for the best card.</summary>
    private void ShowOne(SceneObject[] lights, bool shown)
    {
        for (int i = 0; i < lights.Length; i++)
            lights[i].Active = shown && i == (int)BestRarity;
    }

    private void ShowRoom(bool shown)
    {
        DropEffects!.Active = false;
        ShowOne(GapLights, false);
        ShowOne(Lights, false);
        BraskStage!.Active = Played.Side == Faction.Brask;
        SkarnStage!.Active = Played.Side == Faction.Skarn;
        Camera!.Background = Played.Side == Faction.Skarn ? SkarnBackground : m_OriginalBackground;
        CargoCrateRoom!.Active = shown;
        Camera.Enabled = shown;
    }

    private void SpawnCrate()
    {
        DropEffects!.Active = true;
        if (m_CargoAssetHandle?.GetAsset() is not { } model)
        {
            Log.Warning("CargoDropSequence.SpawnCrate() Unable to load crate asset");
            m_CargoCrate = World.Create("InvalidCargo", Transform);
            return;
        }

        m_CargoCrate = World.Copy(model, CargoCrateLocator!.Position, CargoCrateLocator.Rotation, Transform);
        m_CameraFOV = Core.Util.FindChildIgnoreCase(m_CargoCrate.Transform, "bn_cameraFOV01");
        if (Core.Util.FindChildIgnoreCase(m_CargoCrate.Transform, "bn_camera01") is { } cameraLocator)
        {
            Camera!.Transform.SetParent(cameraLocator);
            Camera.Transform.LocalPosition = Vector3.Zero;
            Camera.Transform.LocalRotation = Quaternion.Identity;
        }

        if (m_CargoCrate.GetBelow<Animator>() is { Clips: [var drop, ..] })
            m_SequenceDuration = drop.Length;
    }

    /// <summary>The crate jumps to its open pose, so that its sounds don't play later, over the reveal.</summary>
    private void Skip()
    {
        m_PresentationFinished = true;
        m_CargoCrate!.GetBelow<Animator>()?.Advance(MathF.Max(0, m_SequenceDuration - m_Timer));
    }
}
