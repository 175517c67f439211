namespace Ironvale.Game;

/// <summary>Slides a pilot that left its ride to a free spot on the ground and gives its model its size back.</summary>
public sealed class ExitVehicleAction2 : AnimatorAction2
{
    private const float SLIDE_SECONDS = 0.4f;

    /// <summary>A boat may sink far from the shore, and there is no other way out of the water.</summary>
    private const float SEARCH_RADIUS = 60;

    private Vector3 m_TargetPosition;
    private Vector3 m_OriginalScale = Vector3.One;
    private float m_ExitTimer = -1;

    public void SetScale(Vector3 scale) => m_OriginalScale = scale;

    /// <summary>Keeps the spot from others who leave the same boat.</summary>
    public Vector3 GetDestination() => m_TargetPosition;

    public override bool IsActionDone() => m_ExitTimer <= 0 && base.IsActionDone();

    protected override void OnBegin()
    {
        base.OnBegin();
        m_ExitTimer = SLIDE_SECONDS;
        SetExposed(false);
        m_TargetPosition = FindLandingPoint();
    }

    protected override void OnUpdate()
    {
        if (m_ExitTimer <= 0)
            return;
        float rest = (m_ExitTimer - Time.Step) / m_ExitTimer;
        m_Transform.Position = Maths.Lerp(m_TargetPosition, m_Transform.Position, rest);
        m_Animator?.Transform.LocalScale = Maths.Lerp(m_OriginalScale, m_Animator.Transform.LocalScale, rest);
        m_ExitTimer -= Time.Step;
    }

    /// <summary>An order may end the action before the pilot has reached its spot, which can be the only way out of the water.</summary>
    protected override void OnEnd()
    {
        if (m_ExitTimer > 0)
        {
            m_Transform.Position = m_TargetPosition;
            m_Animator?.Transform.LocalScale = m_OriginalScale;
        }

        SetExposed(true);
    }

    private Vector3 FindLandingPoint()
    {
        Vector2 position = Util.Vector3To2(m_Unit.GetPosition());
        if (!CombatDestinationFind.FindPosition(m_Unit, position, 0, SEARCH_RADIUS, arc: 360, nearToFar: true, out Vector2 spot))
        {
            Log.Error("ExitVehicleAction.OnBegin() Cannot find tile to teleport to");
            spot = position;
        }

        return HeightManager.AdjustPosition2(spot);
    }

    private void SetExposed(bool exposed)
    {
        m_Unit.GetTargetable().SetTargetable(exposed);
        m_Unit.GetUI()?.SetVisible(exposed);
    }
}
