/*
 * Makes progress bars by copying two authored templates. One construction bar is made on first
 * use, then moved and updated for whichever building is passed, while each repair call makes a new
 * copy. Callers reach the component through the static getter, which gives null before creation
 * and once the stored one no longer exists.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows progress bars over buildings that are being built, upgraded or repaired.</summary>
public sealed class BuildingBars : Behaviour
{
    private static BuildingBars? s_Singleton;

    private BuildingProgressBar? m_Construction;

    static BuildingBars() => Host.OnReset(static () => s_Singleton = null);

    [Authored] public BuildingProgressBar? Source { get; private set; }

    [Authored] public BuildingProgressBar? RepairSource { get; private set; }

    public static BuildingBars? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void ShowConstruction(PlayerBuilding building, float progress, float remaining)
    {
        m_Construction ??= Copy(Source!);
        // Hidden while the context screen is open for this same building; a closed screen gives
        // null here, so the bar shows.
        m_Construction.Object.Active = ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)?.Building != building;
        m_Construction.SetPositionRelativeTo(building);
        m_Construction.SetProgress(progress, remaining);
        // Level 1 counts as new construction, level 2 and above as an upgrade.
        if (building.GetData().m_Level > 1)
            m_Construction.ApplyUpgradeSkin();
        else
            m_Construction.ApplyConstructionSkin();
    }

    public void HideConstruction() => m_Construction?.Object.Active = false;

    public void ShowRepair(PlayerBuilding building) => Copy(RepairSource!).SetTargetBuildingAndPosition(building);

    protected override void WhenCreated()
    {
        // The templates stay inactive; Copy activates each duplicate.
        Source!.Object.Active = RepairSource!.Object.Active = false;
        s_Singleton = this;
    }

    /// <summary>Another camera would show the bars where crates are opened.</summary>
    protected override void EachFrame() => Get<Canvas>()!.Enabled = TopDownCameraManager.IsActive();

    private static BuildingProgressBar Copy(BuildingProgressBar source)
    {
        BuildingProgressBar bar = World.Copy(source, source.Transform.Parent);
        bar.Object.Active = true;
        return bar;
    }
}
