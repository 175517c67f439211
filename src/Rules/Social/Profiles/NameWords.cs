/*
 * Turns blocks of text into word lists when the class is initialized and hands out the same lists
 * from then on. Heroes and Skarn have separate nicknames and surnames, Skarn also has nouns and
 * verbs, and alliances have a first and a second word. Each block goes through Split, so spaces
 * and line breaks both separate words and the layout of a block has no effect on the result. The
 * lists hold only the words; choosing and joining them is left to the caller.
 */
namespace Ironvale.Rules;

/// <summary>The word lists for generated names of real and simulated players.</summary>
public static class NameWords
{
    /// <summary>
    /// Each entry is a single word, because a space would split it in two. Inserting or removing a
    /// word shifts the positions of those after it, so a caller that picks by index or from a seed
    /// would get other names.
    /// </summary>
    public static IReadOnlyList<string> HeroNicknames { get; } = Split("""
        Arty Axle Badger Bagpipe Baker Barley Barnacle Basil Beacon Beans Bellows Biscuit Blinker Bobbin Bolt Bonnet
        Boots Bosun Bramble Brass Bricks Bubbles Bucket Bugle Bumper Button Buttons Cabbage Candle Captain Carrot
        Cedar Chalk Cheddar Chimney Chips Chowder Cinder Clover Cobble Cocoa Compass Cork Crayon Crumbs Cuddy Dabble
        Daisy Dapple Dimples Dinghy Dipper Dizzy Doodle Drizzle Drummer Dumpling Dusty Ember Ferry Fiddle Fidget
        Flapjack Flint Freckles Fuzzy Gadget Garlic Gherkin Ginger Goggles Gravy Griddle Gumboot Hammer Handy Hatch
        Hazel Hiccup Honey Hopper Inky Jiffy Jigsaw Jolly Kettle Kipper Knots Ladder Ladle Lantern Lefty Lemon Lucky
        Mango Maple Marble Marmalade Mittens Moose Muddy Muffin Mumble Mustard Napkin Nettle Nimble Noodle Nutmeg
        Oars Oatmeal Onion Otter Paddle Parsnip Patches Pebble Pepper Pickle Pigeon Pilot Pockets Porridge Pudding
        Quilt Radish Rattle Rigger Rivets Rusty Sandy Scoop Seaweed Shanty Shovel Skipper Smudge Socks Spanner
        Sparky Sprout Squeaky Sunny Swabbie Tadpole Teapot Thimble Thistle Timber Toffee Tugboat Turnip Twiggy
        Waffles Whistle Wiggles Windy Wobbles Yodel Zippy Zoomie
        """);

    /// <summary>
    /// Some surnames, such as Abrams, Carver, Hale and Pike, are also in SkarnSurnames, so a
    /// surname alone doesn't tell the side.
    /// </summary>
    public static IReadOnlyList<string> HeroSurnames { get; } = Split("""
        Abrams Acosta Adeyemi Aguilar Ahmed Alden Allard Almeida Amato Andrade Appleby Archer Arnott Ashby Atwood
        Bailey Bakker Banda Barlow Bauer Becker Bellamy Benitez Berger Bianchi Birch Blake Bloom Boateng Bodnar
        Bowen Brandt Briggs Brook Burke Cabral Calder Campos Cardoso Carver Castro Chavez Cheng Clarke Cohen Conti
        Cooper Correa Costa Crane Cruz Dalton Darby Delgado Diallo Dias Dixon Dolan Dorsey Drummond Duarte Dunn
        Eklund Ellis Emery Esposito Evans Farrow Fenn Fischer Flores Forde Foster Frost Gallo Garcia Gibbs Gomez
        Graf Greene Grover Gupta Haas Hale Hansen Harper Hayes Heath Hobbs Holm Horvat Hughes Ibarra Ikeda Ivanov
        Jansen Jarvis Jensen Joshi Kane Kaplan Keller Khan Kim Kimani Klein Kovacs Kowal Kumar Larsen Leclerc Lopez
        Lund Mahoney Marino Marsh Mbeki Medina Mendes Meyer Mills Molina Moreau Moreno Morris Moss Nagy Nakano
        Navarro Nazari Nguyen Nolan Novak Oduya Okafor Olsen Ortega Osei Park Patel Perez Petrov Pham Pike Popescu
        Price Quinn Ramos Reyes Rossi Rowe Sato Schmidt Silva Singh Soto Sousa Stone Suzuki Tanaka Thorne Torres
        Tran Vance Vargas Vega Wagner Walsh Weber Wolfe Yilmaz Young Zapata Ziegler Zupan
        """);

    /// <summary>
    /// Terms of two words are written as one, as in Coldcall and Redtape, to survive Split as one
    /// entry.
    /// </summary>
    public static IReadOnlyList<string> SkarnNicknames { get; } = Split("""
        Ambush Angry Audit Awkward Backlog Baffling Bargain Bitter Bleak Blunt Boring Bossy Brazen Brittle Broody
        Bruised Bumbling Bureau Cagey Chilly Clammy Clerical Cloudy Clumsy Coldcall Costly Covert Cranky Creaky
        Creepy Crisp Crooked Cross Cubicle Curt Cynical Damp Deadline Dire Dismal Docket Dour Drab Dreary Drowsy
        Dubious Embargo Evasive Exempt Fickle Fiendish Fine Fishy Flaky Foggy Forfeit Fretful Frosty Frugal Fussy
        Ghastly Gloomy Glum Greedy Grim Grouchy Gruff Grumpy Hasty Haughty Hollow Icy Invoice Itchy Jaded Jagged
        Jargon Jittery Joyless Junior Lax Ledger Leery Levy Lofty Lousy Lurking Mean Memo Menace Moody Moot Morose
        Muffled Murky Nasty Nifty Nosy Notary Odious Ominous Overdue Overtime Pallid Paltry Penalty Pending Petty
        Pompous Prickly Proxy Pushy Quota Rancid Ransom Redtape Rigid Rude Ruthless Salty Scowling Seedy Shady
        Shifty Sketchy Sly Smug Snappy Snide Sniffy Sour Spiteful Stale Stern Stuffy Sulky Surly Swindle Tardy
        Taxing Tetchy Thorny Tricky Typo Uncouth Unpaid Vague Vexed Vile Wily Wimpy
        """);

    /// <summary>
    /// The lists aren't disjoint: Cross and Moody are Skarn nicknames as well, and Flint is also a
    /// hero nickname.
    /// </summary>
    public static IReadOnlyList<string> SkarnSurnames { get; } = Split("""
        Abrams Adler Alvarez Angelo Bachman Barker Baxter Beck Bishop Blackwell Bristow Brock Byrne Caine Carver
        Chandler Clay Coyle Craddock Crane Croft Cross Crowe Dagger Dane Darke Dexter Doyle Drake Eckhart Egan Falk
        Finch Flint Foyle Frick Fry Gant Gault Glass Graves Grice Grieg Hackett Hale Harrow Hawke Holt Hook Hyde
        Irons Jagger Keane Kessler Knox Lang Lazar Leach Locke Lutz Mace Malone Marsh Mercer Moody Moss Nash Nickel
        North Orlov Payne Penn Pike Platt Price Pryor Quill Radcliff Rake Rasp Raven Reed Ricker Roth Saxon Scully
        Sharpe Silk Skinner Slate Snell Spitz Steele Stroud Swift Tarr Thorn Trask Vane Varga Voss Ward West Wynn
        Zimmer Zuber
        """);

    /// <summary>
    /// The nouns are singular so that they read well before an entry of SkarnVerbs, as in "Brick
    /// Breaker" or "Soap Slicer". A plural would spoil that pattern.
    /// </summary>
    public static IReadOnlyList<string> SkarnNouns { get; } = Split("""
        Bacon Balloon Bottle Brick Cake Cloud Coin Cork Dust Fish Fog Fork Glue Ice Ink Key Lamp Mud Nail Paper
        Pencil Pepper Pickle Pipe Rope Rug Salt Sand Soap Sock Spoon Stamp String Tax Turnip Wax Wind
        """);

    /// <summary>
    /// Despite the name, the entries are doers ending in "er", not plain verbs: Bender, not Bend. A
    /// new entry needs the same form to follow a noun.
    /// </summary>
    public static IReadOnlyList<string> SkarnVerbs { get; } = Split("""
        Bender Biter Blamer Boiler Bouncer Breaker Chaser Chewer Chopper Counter Crusher Dodger Dropper Filer
        Flinger Folder Grabber Grinder Hider Juggler Kicker Lifter Mangler Melter Nibbler Pincher Poker Puncher
        Roller Seller Shaker Shredder Slicer Snipper Spiller Squasher Stacker Stapler Stealer Stretcher Taxer
        Thrower Twister Wrecker Wrencher
        """);

    /// <summary>
    /// These words describe the one from AllianceSecond, as in "Quiet Lanterns". With 20 words in
    /// each list there are 400 pairs, so generated alliance names can repeat.
    /// </summary>
    public static IReadOnlyList<string> AllianceFirst { get; } = Split("""
        Amber Brass Copper Crooked Early Floating Friendly Grand Humble Late Loyal Merry Northern Quiet Royal Rusty
        Second Silver Sunday Upper
        """);

    /// <summary>
    /// All but Committee are plurals. The longest words have 9 letters and those of AllianceFirst
    /// 8, so a pair joined by a space has at most 18 characters; a longer word here raises that.
    /// </summary>
    public static IReadOnlyList<string> AllianceSecond { get; } = Split("""
        Anchors Bakers Barges Bells Brooms Buckets Committee Corks Ferries Gulls Kettles Ladders Lanterns Oars
        Pickles Sails Spoons Umbrellas Whistles Winches
        """);

    /// <summary>
    /// Both line break characters are listed because a raw string keeps the line endings of the
    /// source. Where a line ends in "\r\n", an empty entry arises between the two, and
    /// RemoveEmptyEntries drops it: "Arty Axle\r\nBadger" gives three words. The cast selects the
    /// overload that takes a character array.
    /// </summary>
    private static string[] Split(string words) => words.Split((char[])[' ', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
}
