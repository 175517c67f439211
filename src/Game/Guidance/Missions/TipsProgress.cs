namespace Ironvale.Game;

public sealed class TipsProgress : AchievableProgress<TipsData>
{
    /// <summary>While such a tip is listed, missions and achievements are hidden.</summary>
    public bool m_IsExclusive;

    public override TipsData GetData() => TipsDB.Get(AchievableID)!;

    public override void Init(TipsData data)
    {
        base.Init(data);
        m_IsExclusive = data.IsExclusive;
    }
}
