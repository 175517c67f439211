namespace Ironvale.Game;

/// <summary>Ends as soon as it starts; it exists for its conditions, delay, camera move and commands.</summary>
public sealed class BlankStep : TutorialStep
{
    protected override void OnStart()
    {
        base.OnStart();
        SetDone();
    }
}
