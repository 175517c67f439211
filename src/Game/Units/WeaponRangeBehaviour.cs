namespace Ironvale.Game;

/// <summary>Draws the weapon range of a defence building or of a squad being placed as a circle on the ground.</summary>
public sealed class WeaponRangeBehaviour : Behaviour
{
    /// <summary>Has a radius of one metre. Its optional children "Free" and "Blocked" are the two looks of a squad's circle.</summary>
    public Template? m_RangeCirclePrefab;

    /// <summary>For a building of the home base, which has no attack action to ask.</summary>
    [Authored] private float m_MinRange;

    private BuildingUnit? m_Unit;
    private Transform? m_RangeCircle;
    private Transform? m_MinRangeCircle;
    private Transform? m_FreeLook;
    private Transform? m_BlockedLook;

    public void InitializeMSG(Unit unit) => m_Unit = unit as BuildingUnit;

    /// <summary>Shows nothing for a building without a weapon.</summary>
    public void ShowRange()
    {
        if (!m_Unit.Exists())
            return;
        float range = m_Unit.GetTunableHandle().AtkRng, minRange = Math.Max(m_MinRange, m_Unit.GetProcessor().GetMinEngageDistance());
        if (range > 0)
            Show(ref m_RangeCircle, range + m_Unit.GetHitBoxRadius(), m_Unit.Transform);
        if (minRange > 0)
            Show(ref m_MinRangeCircle, minRange + m_Unit.GetHitBoxRadius(), m_Unit.Transform);
    }

    public void HideRange()
    {
        m_RangeCircle?.Object.Active = false;
        m_MinRangeCircle?.Object.Active = false;
    }

    public void ShowRangeUnit(float atkRange, float hitboxRadius, Transform unitTrans)
    {
        Show(ref m_RangeCircle, atkRange + hitboxRadius, unitTrans);
        m_RangeCircle?.Get<Animator>()?.Enabled = false;
        m_FreeLook = m_RangeCircle?.Find("Free");
        m_BlockedLook = m_RangeCircle?.Find("Blocked");
    }

    public void SetBlocked(bool blocked)
    {
        m_FreeLook?.Object.Active = !blocked;
        m_BlockedLook?.Object.Active = blocked;
    }

    private void Show(ref Transform? circle, float radius, Transform parent)
    {
        if (m_RangeCirclePrefab == null)
            return;
        circle ??= World.Copy(m_RangeCirclePrefab, parent).Transform;
        circle.LocalPosition = Vector3.Zero;
        circle.LocalScale = new Vector3(radius);
        circle.Object.Active = true;
    }
}
