using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>A building in the player's own base; displays the state of its <see cref="PlayerBuilding"/>.</summary>
public sealed class BuildingUnitPlayerBase : BuildingUnit
{
    private static readonly NameHash s_PlayerBase = "PlayerBase";
    private static readonly NameHash s_Instant = "Instant";
    private static readonly NameHash s_Done = "Done";

    [Authored] private Template? m_UpgradeFXPrefab;

    /// <summary>Dust and planks, as the scaffold goes up.</summary>
    [Authored] private Template? m_StartedFXPrefab;

    /// <summary>Dust from the falling scaffold, then light on what is new.</summary>
    [Authored] private Template? m_FinishedFXPrefab;
    [Authored] private Template? m_DamagedModelPrefab;
    [Authored] private Template? m_RubbleSmokePrefab;

    private SceneObject? m_UpgradeFX;
    private SceneObject? m_ModelInstance;
    private Vector3 m_OriginSize = Vector3.One;

    /// <summary>The scaffold, if any. It is not a child object, so that a new model can take it over.</summary>
    public SceneObject? ConstructionSite { get; private set; }

    /// <summary>Its rubble while it is damaged.</summary>
    public SceneObject? DamagedModel { get; private set; }

    /// <summary>The bounds of its model, which outgrows the hit box at late levels; null while rubble stands in its place.</summary>
    public Bounds? GetBody() => FindRenderer()?.Bounds;

    /// <summary>The point of its model that lies farthest in a direction, relative to the building.</summary>
    public Vector3 FindTip(Vector3 direction) =>
        (FindRenderer()?.Points.MaxBy(point => Vector3.Dot(point, direction)) ?? GetTop()) - Transform.Position;

    /// <summary>Its model as it stands, or only its top while rubble stands in its place.</summary>
    internal BuildingShape ReadShape() => FindRenderer() is { Model: { } model } renderer
        ? new BuildingShape([.. renderer.Points], model.Whole.Triangles())
        : new BuildingShape([GetTop()], []);

    /// <summary>The highest point on the screen in the middle of its model, relative to the building; flags beside it may be higher.</summary>
    public Vector3 FindRoof(Transform camera, float halfWidth)
    {
        Vector3 middle = Transform.Position;
        return (FindRenderer()?.Points.Where(point => MathF.Abs(Vector3.Dot(point - middle, camera.Right)) < halfWidth)
            .Select(static point => (Vector3?)point).MaxBy(point => Vector3.Dot(point!.Value, camera.Up)) ?? GetTop()) - middle;
    }

    public void SetModelInstance(SceneObject model)
    {
        m_ModelInstance = model;
        Furnish(model);
    }

    public void SetConstructionSite(SceneObject site)
    {
        World.Destroy(ConstructionSite);
        ConstructionSite = site;
        site.Transform.Position = GetGridPosition();
        if (PlayerBuilding?.IsUnderConstruction() != true)
        {
            // The scaffold collapses, so its shadow must move too.
            SetStatic(site, isStatic: false);
            return;
        }

        SetStatic(site);

        // A new building is hidden until the cover falls; an upgrade only gets scaffolding.
        if (GetBuildingData()?.m_Level == 1 && PlayerBuilding.GetData().m_Level == 1)
            m_ModelInstance?.Active = false;
        else
            site.Transform.FindDeep("bn_cover01")?.Object.Active = false;
    }

    /// <summary>Shows that work has just begun.</summary>
    public void StartWork()
    {
        FXManager.Spawn(m_StartedFXPrefab, Transform, child: false, autoLifetime: true, owner: this);
        Get<SquashBehaviour>()?.Play();
    }

    /// <summary>Looks finished and idle for the skit, even if it is still under construction.</summary>
    public void HandleTutorialTurretSkit()
    {
        FinishSite(instant: false);
        Object.GetBelow<Animator>()?.Set("Idle");
    }

    /// <summary>Makes taps on the arrows around a selected building count as taps on it.</summary>
    public void IncreaseHitBox() => (GetCollider() as BoxCollider)?.Size = m_OriginSize + BuildingSelection.GetArrowExtents(this);

    public void DecreaseHitBox() => (GetCollider() as BoxCollider)?.Size = m_OriginSize;

    /// <summary>Whether a ray meets the building itself, not only the arrows around it.</summary>
    public bool IsBodyHit(Ray ray, float length)
    {
        if (GetCollider() is not BoxCollider box)
            return true;
        Vector3 size = box.Size;
        box.Size = m_OriginSize;
        bool isHit = box.Raycast(ray, length, out _);
        box.Size = size;
        return isHit;
    }

    /// <summary>A new rubble model; null if the building has none.</summary>
    public SceneObject? GetDamagedModel() => m_DamagedModelPrefab == null ? null : World.Copy(m_DamagedModelPrefab);

    public void SetDragged(bool dragged) => SetStatic(Object, !dragged);

    /// <summary>Whether its model is drawn in front of the buildings that would hide it.</summary>
    public void ShowInFront(bool inFront)
    {
        if (!m_ModelInstance.Exists())
            return;
        if (m_ModelInstance.Get<InFront>() is { } shown)
            shown.Enabled = inFront;
        else if (inFront)
            m_ModelInstance.Add<InFront>();
    }

    public void MoveTo(Vector3 position)
    {
        Transform.Position = position;
        UpdateCurrentElement();
        UpdateSkirt();
    }

    /// <summary>The scaffold falls, and the new level rises over the roof.</summary>
    internal void Celebrate()
    {
        Get<SquashBehaviour>()?.Play();
        if (GetBuildingData() is { } row)
            UI.WorldUINotificationManager.Get()?.SpawnLevel($"{BraskUtil.GetLevelWord(row)} {row.m_Level}", GetTop());
    }

    /// <summary>Takes over the state of the building's previous scene object.</summary>
    internal void TakeOver(BuildingUnitPlayerBase old)
    {
        Transform.Rotation = old.Transform.Rotation;
        BuildingAddOnBehaviour.Replace(old, this);
        if (old.ConstructionSite.Exists())
            SetConstructionSite(old.ConstructionSite);
        old.ConstructionSite = null;
        if (PlayerBuilding?.IsDamaged() == true)
            ShowRubble(GetGridPosition());
    }

    protected override void OnRegister()
    {
        if (GetCollider() is BoxCollider box)
            m_OriginSize = box.Size;
        if (PlayerBuilding is { } building)
        {
            Follow(building);
            // A new building is selected before it is spawned, and an upgraded one keeps its selection.
            WhenSelected(PlayerBaseMoveManager.Instance?.SelectedBuilding);
        }

        GetAnimator()?.SetBool(s_PlayerBase, true);
    }

    protected override void WhenEnabled()
    {
        PlayerBaseMoveManager.OnBuildingSelected += WhenSelected;
        PlayerBaseMoveManager.OnBuildingDeselected += WhenDeselected;
    }

    protected override void WhenDisabled()
    {
        PlayerBaseMoveManager.OnBuildingSelected -= WhenSelected;
        PlayerBaseMoveManager.OnBuildingDeselected -= WhenDeselected;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        World.Destroy(DamagedModel);
        if (PlayerBuilding is not { } building)
            return;
        building.OnDamaged -= ShowRubble;
        building.OnRepaired -= HideRubble;
        building.OnDestroyed -= Vanish;
        building.OnMoved -= MoveSiteAndRubble;
        building.OnConstructionTimerFinished -= RemoveSite;
        building.OnConstructionEnded -= FinishSite;
        building.OnBuildingChanged -= DestroyModel;
    }

    protected override void EachFrame()
    {
        bool canUpgrade = m_UpgradeFXPrefab != null
            && PlayerBuilding is { } building
            && PlayerBaseConstructionManager.CanUpgradeAtOnce(building);
        if (canUpgrade != m_UpgradeFX.Exists())
        {
            World.Destroy(m_UpgradeFX);
            m_UpgradeFX = canUpgrade ? World.Copy(m_UpgradeFXPrefab!, Transform) : null;
        }
    }

    /// <summary>Null while a scaffold or rubble stands in place of the model.</summary>
    private SkinnedRenderer? FindRenderer() => m_ModelInstance?.GetBelow<SkinnedRenderer>();

    private void Follow(PlayerBuilding building)
    {
        building.OnDamaged += ShowRubble;
        building.OnRepaired += HideRubble;
        building.OnDestroyed += Vanish;
        building.OnMoved += MoveSiteAndRubble;
        building.OnConstructionTimerFinished += RemoveSite;
        building.OnConstructionEnded += FinishSite;
        building.OnBuildingChanged += DestroyModel;
    }

    private void ShowRubble(Vector3 place)
    {
        if (DamagedModel.Exists() || GetDamagedModel() is not { } rubble)
            return;
        DamagedModel = rubble;
        rubble.Transform.Position = place with { Y = 0 };
        ShowSkirt(false);
        if (m_ModelInstance?.GetBelow<SkinnedRenderer>(inactive: true)?.Model is { } intact)
            DamagedModels.AddRuin(rubble, intact);
        SetStatic(DamagedModel);
        Chimneys.Light(DamagedModel, m_RubbleSmokePrefab);
        m_ModelInstance?.Active = false;
    }

    private void HideRubble()
    {
        World.Destroy(DamagedModel);
        DamagedModel = null;
        ShowSkirt(true);
        m_ModelInstance?.Active = true;
    }

    private void Vanish()
    {
        RemoveSite();
        World.Destroy(Object);
    }

    private void DestroyModel() => World.Destroy(Object);

    private void MoveSiteAndRubble(Vector3 position)
    {
        if (ConstructionSite.Exists())
            ConstructionSite.Transform.Position = position;
        if (DamagedModel.Exists())
            DamagedModel.Transform.Position = position with { Y = 0 };
    }

    private void RemoveSite()
    {
        World.Destroy(ConstructionSite);
        ConstructionSite = null;
    }

    private void FinishSite(bool instant)
    {
        m_ModelInstance?.Active = true;
        FXManager.Spawn(m_FinishedFXPrefab, Transform, child: false, autoLifetime: true, owner: this);
        if (!ConstructionSite.Exists() || ConstructionSite.GetBelow<Animator>() is not { } animator)
            return;
        SetStatic(ConstructionSite, isStatic: false);
        animator.SetBool(s_Instant, instant);
        animator.Set(s_Done);
    }

    private void WhenSelected(PlayerBuilding? building)
    {
        if (building == PlayerBuilding)
            IncreaseHitBox();
    }

    private void WhenDeselected(PlayerBuilding? building)
    {
        if (building == PlayerBuilding)
            DecreaseHitBox();
    }
}
