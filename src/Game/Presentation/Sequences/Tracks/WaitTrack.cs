namespace Ironvale.Game;

/// <summary>Keeps its node alive until its end time.</summary>
public sealed class WaitTrack : ActTrack
{
    public override Color EditorGetColor() => new(0, .2f, .8f, 1);

    protected override bool ForceMaster() => true;
}
