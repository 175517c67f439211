using System.Collections;

namespace Ironvale.Game;

/// <summary>Asks which of two accounts the player wants to play.</summary>
public interface IAccountChoice
{
    /// <summary>Ends when the player has chosen.</summary>
    IEnumerator Choose(ServerInterface.SocialLinkResponse linked);
}
