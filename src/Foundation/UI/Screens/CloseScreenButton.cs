namespace Ironvale.Game.UI;

/// <summary>Makes the button on the same object close the screen that contains it.</summary>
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
