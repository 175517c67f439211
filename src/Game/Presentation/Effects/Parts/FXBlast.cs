namespace Ironvale.Game;

/// <summary>
/// Shrinks a blast that begins right after and near one at least as large, and leaves out its smoke and debris, so that a single one leads in a
/// thick fight. Strong ones show at any distance.
/// </summary>
public sealed class FXBlast : FXInterface
{
    private const float LEAD_SECONDS = .5f;
    private const float LEAD_REACH = 8;
    private const float LESSER = .62f;

    /// <summary>What its size counts for beside other blasts.</summary>
    public float m_Weight = 1;

    public HitStrength m_Strength;

    /// <summary>Metres that its fire covers at a scale of 1.</summary>
    public float m_Width = 1;

    private static double s_LeadStart = double.NegativeInfinity;
    private static float s_LeadSize;
    private static Vector3 s_LeadPlace;

    /// <summary>What gives way to those who fight.</summary>
    private SceneObject[] m_Remains = [];
    private Vector3 m_Scale;

    static FXBlast() => Host.OnReset(static () => s_LeadStart = double.NegativeInfinity);

    /// <summary>After its size is known.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    /// <summary>Whether a blast shows near a place, beside which all else is small.</summary>
    public static bool Outshines(Vector3 place) =>
        Time.Now - s_LeadStart is >= 0 and < LEAD_SECONDS && Vector3.Distance(place, s_LeadPlace) < LEAD_REACH;

    public override void OnInitialize()
    {
        m_Scale = Transform.LocalScale;
        m_Remains = [.. Object.GetAllBelow<ParticleRenderer>(inactive: true)
            .Where(static part => part.MakesWay && part.Style is not (>= EffectStyle.Fire and <= EffectStyle.LowFire))
            .Select(static part => part.Object)];
    }

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalScale = m_Scale;
        float growth = MathF.Max(m_Strength.GetLeastWidth(Transform.Position) / (m_Width * Transform.LossyScale.X), 1);
        float size = Transform.LossyScale.X * m_Weight;
        bool isLesser = Outshines(Transform.Position) && size <= s_LeadSize;
        foreach (SceneObject remains in m_Remains)
            remains.Active = !isLesser;
        Transform.LocalScale = m_Scale * (isLesser ? growth * LESSER : growth);
        if (!isLesser)
            (s_LeadStart, s_LeadSize, s_LeadPlace) = (Time.Now, size, Transform.Position);
    }
}
