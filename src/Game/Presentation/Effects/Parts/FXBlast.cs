namespace Ironvale.Game;

/// <summary>
/// Shrinks a blast that begins right after and near one at least as large, and leaves out its smoke and debris, so that a single one leads in a
/// thick fight.
/// </summary>
public sealed class FXBlast : FXInterface
{
    private const float LEAD_SECONDS = .5f;
    private const float LEAD_REACH = 8;
    private const float LESSER = .62f;

    private static double s_LeadStart;
    private static float s_LeadSize;
    private static Vector3 s_LeadPlace;

    /// <summary>What gives way to those who fight.</summary>
    private SceneObject[] m_Remains = [];
    private Vector3 m_Scale;

    /// <summary>After its size is known.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    public override void OnInitialize()
    {
        m_Scale = Transform.LocalScale;
        m_Remains = [.. Object.GetAllBelow<ParticleRenderer>(inactive: true)
            .Where(static part => part.MakesWay && part.Style != EffectStyle.Fire).Select(static part => part.Object)];
    }

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalScale = m_Scale;
        float size = Transform.LossyScale.X;
        double since = Time.Now - s_LeadStart;
        bool isNear = Vector3.Distance(Transform.Position, s_LeadPlace) < LEAD_REACH;
        bool isLesser = since is >= 0 and < LEAD_SECONDS && isNear && size <= s_LeadSize;
        foreach (SceneObject remains in m_Remains)
            remains.Active = !isLesser;
        if (isLesser)
            Transform.LocalScale = m_Scale * LESSER;
        else
            (s_LeadStart, s_LeadSize, s_LeadPlace) = (Time.Now, size, Transform.Position);
    }
}
