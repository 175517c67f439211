namespace Ironvale.Game;

/// <summary>The ornaments of a round place on the ground. Where several overlap, only those of the latest show.</summary>
public sealed class FXGround : FXInterface
{
    private static readonly List<FXGround> s_Shown = [];

    private double m_Start;

    static FXGround() => Host.OnReset(s_Shown.Clear);

    /// <summary>After its size is known.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    protected override void OnPlay(EngineObject? owner)
    {
        Object.Active = true;
        m_Start = Time.Now;
        for (int i = s_Shown.Count - 1; i >= 0; i--)
        {
            if (s_Shown[i].m_Start < m_Start && Overlaps(s_Shown[i]))
                s_Shown[i].Object.Active = false;
        }

        s_Shown.Remove(this);
        s_Shown.Add(this);
    }

    protected override void WhenDisabled() => s_Shown.Remove(this);

    private bool Overlaps(FXGround other) =>
        Vector3.Distance(Transform.Position, other.Transform.Position) < Transform.LossyScale.X + other.Transform.LossyScale.X;
}
