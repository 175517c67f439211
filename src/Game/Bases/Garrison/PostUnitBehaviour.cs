/*
 * Keeps the model at a garrison or helipad in step with the unit name that a subclass returns from
 * GetUnitName. InitializeMSG stores the building and starts an asynchronous load; EachFrame then
 * polls twice a second. Each pass shows a finished load, reloads after a change of name or
 * switches the animation when the injury state changes, and lastly lets the subclass adjust the
 * place.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Shows the unit that is posted at a building.</summary>
public abstract class PostUnitBehaviour : Behaviour
{
    private const float TIMER_DURATION = 0.5f;

    private readonly SafeTimer m_Timer = new(TIMER_DURATION);
    private BuildingUnit? m_BuildingUnit;
    private BundleAssetHandle<Template>? m_PostedUnitHandle;
    private SceneObject? m_PostedUnitInstance;
    private string m_PostedUnitName = "";

    protected Animator? PostedUnitAnimator { get; private set; }

    /// <summary>The locator on the building's model where the unit is placed.</summary>
    protected virtual string Locator => "loc_spawn01";

    /// <summary>The state that the model shows.</summary>
    protected bool PostedRosterUnitInjured { get; private set; }

    /// <summary>The posted card's name; empty if there is none.</summary>
    public abstract string GetUnitName();

    public void InitializeMSG(Unit unit)
    {
        if (unit is not BuildingUnit building)
        {
            Log.Error($"PostUnitBehaviour.InitializeMSG() {LocUtil.Localize(unit.GetData()?.m_TextName ?? "")} is no building");
            return;
        }

        m_BuildingUnit = building;
        SpawnPostedUnit();
    }

    protected virtual void SpawnPostedUnit()
    {
        if (m_BuildingUnit?.GetBuildingData() is not { } row || !(row.IsGarrison() || row.IsHelipad()))
            return;
        World.Destroy(m_PostedUnitInstance);
        m_PostedUnitInstance = null;
        m_PostedUnitName = GetUnitName();
        bool isPosted = m_PostedUnitName.Length > 0;
        // Overwriting the handle also drops a load still under way for the previous unit, so that
        // model is not shown later.
        m_PostedUnitHandle = isPosted ? BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>($"{m_PostedUnitName}_Model01") : null;
        // Has to follow the assignment of the name, because the check looks the card up by
        // m_PostedUnitName.
        PostedRosterUnitInjured = IsPostedUnitInjured();
    }

    /// <param name="unit">The copy of its model.</param>
    protected virtual void OnShown(SceneObject unit)
    {
    }

    /// <summary>Called now and then, as buildings and walls around it come and go.</summary>
    /// <inheritdoc cref="OnShown"/>
    protected virtual void UpdatePlace(SceneObject unit)
    {
    }

    protected virtual void UpdateAnimatorState() => PostedUnitAnimator?.Set(PostedRosterUnitInjured ? "Stun" : "Idle");

    protected override void EachFrame()
    {
        m_Timer.Update();
        if (!m_Timer.IsDone())
            return;
        m_Timer.InitTimer(TIMER_DURATION);
        if (m_PostedUnitHandle?.IsDone() == true)
            ShowPostedUnit();
        // Before a building is set, SpawnPostedUnit returns without storing the name, so the
        // mismatch remains and is tried again at the next pass.
        if (GetUnitName() != m_PostedUnitName)
            SpawnPostedUnit();
        else if (IsPostedUnitInjured() != PostedRosterUnitInjured)
            ShowRecovery();
        if (m_PostedUnitInstance is { } shown)
            UpdatePlace(shown);
    }

    private bool IsPostedUnitInjured() =>
        m_PostedUnitName.Length > 0 && PlayerWallet.Get()?.GetUnitRoster().SafeGetByName(m_PostedUnitName)?.IsInjured() == true;

    private void ShowRecovery()
    {
        // Flipping is enough because EachFrame calls this only when the two states differ. If the
        // model is still loading, ShowPostedUnit applies the stored state later.
        PostedRosterUnitInjured = !PostedRosterUnitInjured;
        UpdateAnimatorState();
    }

    private void ShowPostedUnit()
    {
        if (m_PostedUnitHandle!.GetAsset() is { } model)
        {
            m_PostedUnitInstance = World.Copy(model, Transform.FindDeep(Locator) ?? Transform);
            PostedUnitAnimator = m_PostedUnitInstance.GetBelow<Animator>();
            UpdateAnimatorState();
            OnShown(m_PostedUnitInstance);
        }

        // Cleared even if the load gave no asset, so a failed load is not repeated until the name
        // changes.
        m_PostedUnitHandle = null;
    }
}
