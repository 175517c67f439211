/*
 * Pins the JSON conventions of Json.Read and Json.Write by comparing exact text and values, using
 * a small class hierarchy that mixes fields, a renamed property and a computed one.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Common.Tests;

public class JsonTests
{
    public class Base
    {
        public bool success;
    }

    public sealed class Reply : Base
    {
        /// <summary>
        /// The default differs from 0, so the test can tell a skipped null from a reset member.
        /// </summary>
        public int alliance_id = -1;
        public float amount;
        public string?[]? slots;

        [JsonPropertyName("odd-key")]
        public string Odd { get; init; } = "as made";

        /// <summary>
        /// Has no setter and is missing from the expected text below, whereas the get-only members
        /// of anonymous objects are written.
        /// </summary>
        public int NotSent => 5;
    }

    [Fact]
    public void A_null_member_keeps_its_value_and_a_null_entry_stays()
    {
        // Also covers an unknown member, which is ignored along with its nested object.
        Reply reply = Json.Read<Reply>("""{"success":true,"alliance_id":null,"slots":["a",null],"odd-key":null,"unknown":{"x":null}}""")!;

        Assert.True(reply.success);
        Assert.Equal(-1, reply.alliance_id);
        Assert.Equal("as made", reply.Odd);
        Assert.Equal(["a", null], reply.slots!.AsEnumerable());
    }

    [Fact]
    public void Writes_base_members_first_with_nulls_and_decimal_points() =>
        Assert.Equal(
            """{"success":false,"odd-key":"as made","alliance_id":-1,"amount":2.0,"slots":null}""",
            Json.Write(new Reply { amount = 2 }));

    [Fact]
    public void Anonymous_objects_and_maps_are_serialized_completely() =>
        Assert.Equal(
            """{"keys":[1,2],"b":{"z":1,"a":"ü"}}""",
            Json.Write(new Dictionary<string, object> { ["keys"] = new[] { 1, 2 }, ["b"] = new { z = 1, a = "ü" } }));
}
