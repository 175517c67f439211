namespace Ironvale.Server;

/// <summary>What a simulated member's line is about. Its texts are "Text_Ally_" + the topic + a number from 01.</summary>
internal enum Topic
{
    /// <summary>Small talk; the argument is a card.</summary>
    Talk,

    /// <summary>Responses to a player's first line in a while, to a question and to anything else; the argument is the player.</summary>
    Greeting,
    Answer,
    Reply,

    /// <summary>The argument is the new member.</summary>
    Welcome,

    /// <summary>A new simulated member's first line.</summary>
    Arrival,

    /// <summary>The argument is the card.</summary>
    Request,

    /// <summary>The argument is the donor.</summary>
    Thanks,

    /// <summary>Not a line, but the description of an alliance.</summary>
    Motto,
}
