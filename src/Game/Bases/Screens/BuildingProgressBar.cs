using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The progress bar over a building that is being built, upgraded or repaired.</summary>
public sealed class BuildingProgressBar : Behaviour
{
    /// <summary>Metres above the roof, which clear the scaffold. A bar that hangs higher seems to belong to the building behind.</summary>
    private const float HEADROOM = 1.5f;

    private PlayerBuilding? m_Building;

    /// <summary>Null when the bar is part of a screen.</summary>
    [Authored] public UIWorldAnchor? WorldAnchor { get; private set; }
    [Authored] public ProgressBar? Bar { get; private set; }
    [Authored] public Text? ProgressText { get; private set; }
    [Authored] public SceneObject[] ConstructionSkin { get; private set; } = [];
    [Authored] public SceneObject[] UpgradeSkin { get; private set; } = [];

    /// <summary>Tracks a building's damage and repair, and is destroyed when they end.</summary>
    public void SetTargetBuildingAndPosition(PlayerBuilding building)
    {
        SetPositionRelativeTo(building);
        SubscribeListeners();
    }

    public void SetPositionRelativeTo(PlayerBuilding? building)
    {
        m_Building = building;
        if (building == null)
        {
            Log.Warning($"Setting position relative to a null building! {Object.Path}");
            return;
        }

        if (building.GetUnit() is { } unit)
            WorldAnchor?.Anchor(unit.Transform, new Vector3(0, unit.GetExtents().Y + HEADROOM, 0));
    }

    /// <param name="progress">0 to 1.</param>
    /// <param name="remaining">Seconds; negative means done.</param>
    public void SetProgress(float progress, float remaining)
    {
        Bar!.Value = progress;
        LocUtil.AssignText(ProgressText, remaining >= 0 ? UI.Util.SecondsToString(remaining) : LocUtil.Localize("Text_NOTIFY_Complete"));
    }

    public void ApplyConstructionSkin() => ShowSkin(isUpgrade: false);

    public void ApplyUpgradeSkin() => ShowSkin(isUpgrade: true);

    public void SubscribeListeners()
    {
        UnsubscribeListeners();
        if (m_Building == null)
            return;
        m_Building.OnDamaged += OnBuildingDamaged;
        m_Building.OnRepaired += OnBuildingRepaired;
        m_Building.OnRepairProgress += OnBuildingRepairProgress;
    }

    public void UnsubscribeListeners()
    {
        if (m_Building == null)
            return;
        m_Building.OnDamaged -= OnBuildingDamaged;
        m_Building.OnRepaired -= OnBuildingRepaired;
        m_Building.OnRepairProgress -= OnBuildingRepairProgress;
    }

    /// <summary>Bound to the bar. Selecting another building would cancel a placement.</summary>
    public void OnClick()
    {
        if (PlayerBaseConstructionManager.Instance is not { ConstructionPending: true })
            PlayerBaseMoveManager.Instance?.SelectBuilding(m_Building);
    }

    protected override void WhenDestroyed() => UnsubscribeListeners();

    /// <summary>The rubble stays without a bar until the player has closed the report.</summary>
    private void OnBuildingDamaged(Vector3 rubble) => Object.Active = false;

    /// <summary>A repair takes only moments, so it shows no time.</summary>
    private void OnBuildingRepairProgress(float progress, float remaining)
    {
        Object.Active = true;
        Bar!.Value = progress;
        LocUtil.AssignText(ProgressText, "");
    }

    private void OnBuildingRepaired() => World.Destroy(Object);

    private void ShowSkin(bool isUpgrade)
    {
        foreach (SceneObject part in ConstructionSkin)
            part.Active = !isUpgrade;
        foreach (SceneObject part in UpgradeSkin)
            part.Active = isUpgrade;
    }
}
