namespace Ironvale.Game;

/// <summary>Keeps its node alive until its end time.</summary>
/// <remarks>Unused: no sequence has it.</remarks>
public sealed class WaitTrack : ActTrack
{
    public override Color EditorGetColor() => new(0, .2f, .8f, 1);

    protected override bool ForceMaster() => true;
}
