namespace Ironvale.Game;

/// <summary>Plays the click sound of the button on the same object.</summary>
public sealed class PlayButtonSFX : Behaviour
{
    public AudioManager.ButtonType m_ButtonType;

    protected override void WhenStarted() =>
        Get<Button>()?.Clicked.Add(() => AudioManager.Instance?.PlayButtonSound(m_ButtonType));
}
