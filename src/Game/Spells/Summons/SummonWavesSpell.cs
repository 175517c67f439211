namespace Ironvale.Game;

/// <summary>Summons a squad, and the next one each time the last has fallen. The spell ends when the last wave arrives.</summary>
public sealed class SummonWavesSpell : BaseSummonSpell
{
    public int t_WaveCount = 1;
    public Template? m_FXPrefab;

    private FXInstance? m_FXObject;
    private int m_Waves = 1;

    public override Vector2 GetExtents() => new(DBManager.Tables.GetUnitData(m_SummonUnitID.GetID())?.m_GridSize ?? 1);

    protected override bool IsSpellDone() => m_Waves < 1;

    protected override bool OnBegin()
    {
        m_Waves = t_WaveCount;
        SpawnWave();
        m_FXObject = ShowAtCast(m_FXPrefab, autoLifetime: false);
        return true;
    }

    protected override void OnUpdate()
    {
        if (IsSquadGone)
            SpawnWave();
    }

    protected override void OnEnd() => m_FXObject?.Stop(kill: true);

    private void SpawnWave()
    {
        if (m_Waves < 1)
            return;

        m_Waves--;
        SpawnSquad();
    }
}
