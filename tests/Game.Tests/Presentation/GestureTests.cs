/*
 * Plays short scripts of injected input through a GestureProcessor and checks that one press ends
 * as either a tap or a gesture. Each word of a script sets the input, then steps the host and
 * updates the processor.
 */
namespace Ironvale.Game.Tests;

public sealed class GestureTests : GameTest
{
    /// <summary>At 160 dpi, 2 mm are about 12 pixels. After a frame that was counted too long, the next one takes no time.</summary>
    [Theory]
    [InlineData("press release", "tap")]
    [InlineData("press:0 release", "tap")]
    [InlineData("press move:8 release", "tap")]
    [InlineData("press move:30 release", "gesture")]
    [InlineData("press wait wait release", "gesture")]
    [InlineData("press right release", "gesture")]
    public void A_held_moved_or_second_contact_is_not_a_tap(string steps, string expected)
    {
        var start = new Vector2(300, 200);
        List<string> heard = [];
        // Both handlers compare the reported point with the start, so a moved contact must still
        // report where it was pressed.
        GestureProcessor.AddTapEventHandler(at => heard.Add(at == start ? "tap" : "elsewhere"));
        GestureProcessor.AddGestureEventHandler(at => heard.Add(at == start ? "gesture" : "elsewhere"));
        var processor = new GestureProcessor();
        Input.Inject.Move(start);
        foreach (string step in steps.Split(' '))
        {
            int frames = 1;
            switch (step.Split(':')[0])
            {
                case "press": Input.Inject.Press(); break;
                case "right": Input.Inject.Press(1); break;
                case "release": Input.Inject.Release(); Input.Inject.Release(1); break;
                case "move": Input.Inject.Move(start + new Vector2(float.Parse(step[5..]), 0)); break;
                // Any other word, such as wait, changes no input and lets five frames pass.
                default: frames = 5; break;
            }

            // Runs the requested frames and goes on until the injected input has been used up.
            while (frames-- > 0 || Input.Inject.IsBusy)
            {
                Host.Step(step.EndsWith(":0") ? 0 : FRAME);
                processor.Update();
            }
        }

        Assert.Equal([expected], heard);
        Assert.Equal(GestureProcessor.Gesture.None, processor.GetGesture());
    }
}
