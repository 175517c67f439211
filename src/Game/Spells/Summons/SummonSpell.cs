namespace Ironvale.Game;

/// <summary>Summons one squad. The cooldown begins when its last member has fallen.</summary>
public sealed class SummonSpell : BaseSummonSpell
{
    protected override bool IsSpellDone() => IsSquadGone;

    protected override bool OnBegin()
    {
        Log.Info($"Spawn {Time.Now}");
        SpawnSquad();
        return true;
    }
}
