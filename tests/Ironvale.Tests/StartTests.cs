/*
 * Starts the game from its first scene while the connection or the storage causes trouble, and
 * checks that the player still reaches the base. Begin loads that scene, and Watch then runs the
 * game until a condition holds, noting the loading bar in m_Bar on the way. Two of the tests
 * finally compare m_Bar with its sorted copy, so the waiting has to go through Watch for the
 * comparison to mean anything.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The way into the game, when not everything goes well.</summary>
public sealed class StartTests : WholeGameTest
{
    /// <summary>
    /// Equal to its own sorted copy only if the bar never fell: 0.2, 0.5, 0.5, 1 passes, while 0.5,
    /// 0.2 fails.
    /// </summary>
    private readonly List<float> m_Bar = [];

    [Theory]
    [InlineData("/endpoints/", Mishap.Silence)]
    [InlineData("/endpoints/", Mishap.Damage)]
    [InlineData("/game_status/get_list", Mishap.CutShort)]
    [InlineData("/AndroidDataABM", Mishap.Missing)]
    [InlineData("/AndroidDataABM", Mishap.Damage)]
    [InlineData("/AndroidDataABM/bin", Mishap.Silence)]
    [InlineData("/AndroidDataABM/bin", Mishap.Damage)]
    [InlineData("/user/createAndLogin", Mishap.CutShort)]
    public void Whatever_fails_on_the_way_the_player_is_told_and_gets_in_when_it_works_again(string path, Mishap mishap)
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        line.Trouble = (path, mishap);
        Begin();
        Watch(ServerScreen.IsOpen);

        // The line has to work again before the button is pressed, or the retry would meet the
        // same mishap.
        line.Trouble = default;
        ServerScreen.Get()!.ButtonAccept();
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base);
        Assert.Equal(m_Bar.Order(), m_Bar);
        Assert.Single(Lines, static line => line.Text.Contains("Login: Successful", StringComparison.Ordinal));
    }

    [Fact]
    public void Changes_of_mode_that_cut_each_other_short_lead_to_the_last_one()
    {
        Begin();
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base && !GameClientRPC.Instance!.IsBusy);
        GameFlowManager.ForceGameMode(GameMode.Login);
        // Waits for a request under way, so that the second forced change interrupts the first.
        Watch(static () => GameClientRPC.Instance!.IsBusy);
        GameFlowManager.ForceGameMode(GameMode.Login);
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base);
        Input.Inject.Press(Key.Escape);
        GameFlowManager.SetGameMode(GameMode.Base);
        GameFlowManager.SetGameMode(GameMode.Hotfix);
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes(), 60);

        Assert.Equal(m_Bar.Order(), m_Bar);
        Assert.Equal(1, m_Bar[^1]);
        // Counts just the transitions that ran to their end, taking the mode from the third word
        // of the line.
        Assert.Equal([GameMode.Login, GameMode.Base, GameMode.Hotfix, GameMode.Base], Lines
            .Select(static line => line.Text.Split(' '))
            .Where(static words => words is [_, "Transition", _, "completed", ..])
            .Select(static words => Enum.Parse<GameMode>(words[2])));
    }

    [Fact]
    public void Without_room_for_downloads_the_game_starts_all_the_same()
    {
        // If the obstacle weren't in place, the test would pass without testing anything.
        Assert.True(Files.Write("bundles", []));
        Begin();
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes(), 60);
        Assert.NotEmpty(Buildings);
    }

    private static void Begin()
    {
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        GameWorld.IntroduceLooks();
        Scenes.Load("Bootstrap");
    }

    /// <summary>
    /// Notes the bar before asking the test, so the value at the moment of success is included.
    /// </summary>
    private void Watch(Func<bool> test, double seconds = 20) => RunUntil(
        () =>
        {
            m_Bar.Add(GameFlowManager.Progress.Percent);
            return test();
        },
        seconds);
}
