namespace Ironvale.Game;

/// <summary>Captions the loading screen with the chunk that is about to play.</summary>
public sealed class TutorialLoadingScreen : TutorialCanvas
{
    [Authored] private Text m_Title = null!;
    [Authored] private Text m_Description = null!;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (TutorialManager.Get() is not { } tutorial || !tutorial.TryGetCurrentOnRailsChunk(out TutorialChunkGameState? chunk))
            return;
        m_Title.Value = LocUtil.Localize(chunk.LoadingScreenTitle);
        m_Description.Value = LocUtil.Localize(chunk.LoadingScreenText);
    }
}
