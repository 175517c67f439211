namespace Ironvale.Game;

/// <summary>A later tip: a chunk that plays after the base tutorial, when its conditions hold.</summary>
public sealed class TutorialChunkConditional : TutorialChunkBase
{
    [Authored] private TutorialConditions m_StartConditions = new();

    public override bool IsValidOnInitialize() => false;

    public override bool IsValid() => ValidateKeys() && TutorialChunkPlayer.IsBaseTutorialComplete()
        && (IsOnRails || !TutorialChunkPlayer.HasGivenTip()) && m_StartConditions.Evaluate() && !HasSpentGifts();

    public override bool CanStartSteps() => true;
}
