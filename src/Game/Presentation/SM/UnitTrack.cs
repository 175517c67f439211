namespace Ironvale.Game.SM;

/// <summary>A track that requires a unit.</summary>
public abstract class UnitTrack : Track
{
    [RunTime]
    public Unit? m_Unit;

    protected override void OnInit() => m_Unit ??= m_Root!.Object.GetAbove<Unit>();

    protected override bool IsValid() => m_Unit.Exists();
}
