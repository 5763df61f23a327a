#!/usr/bin/python3
"""Builds the speech model for voices.py: voice.py kokoro-v1.0.int8.onnx VOICES FOLDER

VOICES is the folder "voices" of the npm package kokoro-js. The README of the workshop says where to download both.
"""
import sys
from pathlib import Path
import numpy as np
import onnx
from onnx import TensorProto, helper

SPEAKERS = {'narrator': {'af_heart': .45, 'af_bella': .25, 'bf_isabella': .3}, 'pip': {'af_bella': 1}, 'bruno': {'am_michael': 1}}

source, voices, folder = map(Path, sys.argv[1:])
folder.mkdir(parents=True, exist_ok=True)
for speaker, parts in SPEAKERS.items():
    sum(np.float32(share) * np.fromfile(voices / f'{voice}.bin', '<f4') for voice, share in parts.items()).tofile(folder / f'{speaker}.bin')

# Extend the model: it also returns the length of each sound (in frames of 25 ms), and accepts a speed for each sound.
model = onnx.load(source)
model.graph.output.append(helper.make_tensor_value_info('/encoder/Clip_output_0', TensorProto.FLOAT, [1, 'sequence_length']))
for given in model.graph.input:
    if given.name == 'speed':
        given.type.tensor_type.shape.dim[0].dim_param = 'speeds'
onnx.save(model, folder / 'speech.onnx')
