namespace Ironvale.Game.UI;

/// <summary>Makes the button beside it close the screen that it stands on.</summary>
public sealed class CloseScreenButton : Behaviour
{
    protected override void WhenCreated() => Get<Button>()!.Clicked.Add(Close);

    private void Close()
    {
        if (Object.GetAbove<Screen>() is not { } screen || !screen.CanClose())
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.BACK);
        screen.Close();
    }
}
