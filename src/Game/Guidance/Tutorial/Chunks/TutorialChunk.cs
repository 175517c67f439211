namespace Ironvale.Game;

/// <summary>A chunk that plays in any game mode as soon as its required key is owned.</summary>
public sealed class TutorialChunk : TutorialChunkBase
{
    public override bool IsValidOnInitialize() => ValidateKeys();

    public override bool IsValid() => ValidateKeys();

    public override bool CanStartSteps() => true;
}
